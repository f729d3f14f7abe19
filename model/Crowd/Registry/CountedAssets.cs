namespace Orvex.ZGame;

/// <summary>Things that many use. Each goes a while after the last one has let go of it, so that who asks again soon finds it.</summary>
/// <param name="delay">seconds, whatever the pace of the game</param>
/// <param name="now">the present second</param>
public abstract class CountedAssets<K, T>(double delay, Func<double>? now) : IDisposable where K : notnull
{
    sealed class Item(T asset)
    {
        public readonly T Asset = asset;
        public int RefCount = 1;
        public double Deadline;
    }

    readonly Func<double> now = now ?? (static () => Time.RealtimeSinceStartupDouble);
    readonly Dictionary<K, Item> assetDict_ = [];
    readonly List<K> noneRefList_ = [];

    /// <summary>Those that wait for their end count, too.</summary>
    public int Count => assetDict_.Count;

    /// <summary>Takes no part in it.</summary>
    public bool TryGet(K key, out T asset)
    {
        var isKnown = assetDict_.TryGetValue(key, out var item);
        asset = isKnown ? item!.Asset : default!;
        return isKnown;
    }

    /// <returns>false when it has to be made first</returns>
    public bool RetainAsset(K key, out T asset)
    {
        var isKnown = assetDict_.TryGetValue(key, out var item);
        asset = isKnown ? item!.Asset : default!;
        if (isKnown && item!.RefCount++ == 0)
            noneRefList_.Remove(key);
        return isKnown;
    }

    public bool RetainAsset(K key) => RetainAsset(key, out _);

    /// <returns>false when nobody had it</returns>
    public bool ReleaseAsset(K key)
    {
        if (!assetDict_.TryGetValue(key, out var item))
            return false;
        if (item.RefCount == 0)
        {
            // Counting on below nothing, the next who lets go would take it from others.
            ZDebug.LogError("[{0}] refCount < 0, should not be here!", typeof(T).Name);
            return false;
        }
        if (--item.RefCount > 0)
            return true;
        item.Deadline = now() + delay;
        noneRefList_.Add(key);
        return true;
    }

    /// <summary>Ends those that nobody has asked for since. Once a frame.</summary>
    public void DisposeUnusedAssets()
    {
        // They are in the order of their deadlines.
        var over = 0;
        while (over < noneRefList_.Count && now() > assetDict_[noneRefList_[over]].Deadline)
        {
            assetDict_.Remove(noneRefList_[over++], out var item);
            OnDispose(item!.Asset);
        }
        noneRefList_.RemoveRange(0, over);
    }

    public void Dispose()
    {
        foreach (var item in assetDict_.Values)
            OnDispose(item.Asset);
        assetDict_.Clear();
        noneRefList_.Clear();
    }

    /// <summary>The caller is the first to have it.</summary>
    protected void Add(K key, T asset) => assetDict_.Add(key, new(asset));

    protected void EnsureNew(K key)
    {
        if (assetDict_.ContainsKey(key))
            throw new InvalidOperationException($"duplicate register asset, hash={key}");
    }

    protected abstract void OnDispose(T asset);
}
