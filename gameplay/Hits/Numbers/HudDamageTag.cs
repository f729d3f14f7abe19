namespace Orvex.ZGame;

/// <summary>What else a number says. What is set stays.</summary>
public struct HudDamageTag
{
    const int Block = 1, Luck = 2;

    public int Tag;

    public bool IsBlock
    {
        readonly get => (Tag & Block) != 0;
        set => Tag |= value ? Block : 0;
    }

    public bool IsLuck
    {
        readonly get => (Tag & Luck) != 0;
        set => Tag |= value ? Luck : 0;
    }
}
