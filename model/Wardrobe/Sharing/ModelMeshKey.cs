namespace Orvex.ZGame;

/// <summary>What a joined mesh or set of textures was made of.</summary>
public readonly record struct ModelMeshKey(uint Hash0 = 0, uint Hash1 = 0, uint Hash2 = 0, uint Hash3 = 0, uint Hash4 = 0, uint Hash5 = 0,
    uint Hash6 = 0, uint Hash7 = 0, uint Hash8 = 0, uint Hash9 = 0, uint Hash10 = 0)
{
    // Scripts keep pictures of characters under numbers that are made of this one.
    public override int GetHashCode()
    {
        var hash = Hash0;
        foreach (var next in (ReadOnlySpan<uint>)[Hash1, Hash2, Hash3, Hash4, Hash5, Hash6, Hash7, Hash8, Hash9, Hash10])
            hash = unchecked(hash * 33 + next);
        return (int)hash;
    }
}
