namespace VeltEngine.Files;

/// <summary>The times-33 hash under which packages, bundles and the catalog know a name.</summary>
public static class NameHash
{
    public static uint Of(ReadOnlySpan<char> name)
    {
        var hash = 5381u;
        foreach (var c in name)
            hash = hash * 33 + c;
        return hash;
    }

    public static uint OfLower(ReadOnlySpan<char> name)
    {
        var hash = 5381u;
        foreach (var c in name)
            hash = hash * 33 + char.ToLowerInvariant(c);
        return hash;
    }
}
