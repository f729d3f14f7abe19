namespace Orvex.Hud;

/// <summary>Numbers for elements, as small as possible: the shader finds the place of each by its number.</summary>
sealed class HudSlots
{
    readonly Stack<int> free = new();

    /// <summary>Above all that are in use.</summary>
    public int End { get; private set; }
    public int Used => End - free.Count;

    public int Rent() => free.TryPop(out var slot) ? slot : End++;

    public void Return(int slot) => free.Push(slot);
}
