using DAraz;

namespace Utility;

/// <summary>
/// Gives every name a hash of its own. A name whose hash belongs to another one gets that of the name with the
/// fewest signs behind it that make it free.
/// </summary>
public sealed class ConflictStringHandler
{
    const char Suffix = '@';
    const int MostTries = 100;

    readonly Dictionary<string, uint> conflictHashes_ = [];
    readonly Dictionary<uint, string> allHash2Key_ = new(5000);

    public uint GetNameHash(string key)
    {
        if (conflictHashes_.TryGetValue(key, out var known))
            return known;
        var hash = ZMisc.Hash33(key);
        if (allHash2Key_.TryAdd(hash, key) || allHash2Key_[hash] == key)
            return hash;
        for (var i = 0; i < MostTries; i++)
        {
            hash = ZMisc.AppendHash(hash, [Suffix]);
            if (!allHash2Key_.TryAdd(hash, key))
                continue;
            conflictHashes_.Add(key, hash);
            return hash;
        }
        throw new ArgumentException($"解决哈希冲突失败，请检查: {key}", nameof(key));
    }

    /// <summary>The names that needed another hash than their own.</summary>
    public IReadOnlyDictionary<string, uint> GetConflictHash() => conflictHashes_;

    public void Clear()
    {
        conflictHashes_.Clear();
        allHash2Key_.Clear();
    }
}
