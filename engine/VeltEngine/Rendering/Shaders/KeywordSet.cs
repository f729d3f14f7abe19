namespace VeltEngine;

/// <summary>Keywords that are on, for one material or for everything.</summary>
internal sealed class KeywordSet
{
    readonly HashSet<string> on = [];

    /// <summary>Changes with the set.</summary>
    public int Version { get; private set; }

    public IReadOnlyCollection<string> All => on;

    public bool Contains(string keyword) => on.Contains(keyword);

    public void Set(string keyword, bool enabled)
    {
        if (enabled ? on.Add(keyword) : on.Remove(keyword))
            Version++;
    }

    public void CopyFrom(KeywordSet source)
    {
        on.Clear();
        on.UnionWith(source.on);
        Version++;
    }

    public void Clear()
    {
        on.Clear();
        Version++;
    }
}
