namespace ZResource;

/// <summary>
/// Keeps the keys of things that nobody uses any more for a while, since they may soon be asked for again. When a key's time is
/// over, its owner is told to let go of the thing.
/// </summary>
public sealed class ZLruCache<T> where T : notnull
{
    const float ReleaseNowTime = 2;

    /// <param name="RetireTime">When the key retires, unless it stays.</param>
    /// <param name="Staying">Its place among the keys that stay.</param>
    readonly record struct Place(float RetireTime, ZRingListNode<T>? Staying);

    readonly Action<T>? onRetire_, onUnload_;
    readonly int safeCount_, retireCountPerFrame_;
    readonly float retireTime_;
    readonly bool enableLowMemoryTrim_;

    ZDictionary<T, Place>? places_ = ZDictionary<T, Place>.Rent(8);

    // The keys that stay, the last one first.
    ZRingList<T>? safeList_ = ZRingList<T>.Rent(false);
    ZList<T>? retireList_ = ZList<T>.Rent(16);
    float currentTime_;

    ZLruCache(Action<T>? onRetire, int stayCount, float retireTime, int retireCountPerFrame, bool enableLowMemoryTrim, Action<T>? onUnload)
    {
        (onRetire_, safeCount_, retireTime_) = (onRetire, Math.Max(stayCount, 0), retireTime);
        (retireCountPerFrame_, enableLowMemoryTrim_, onUnload_) = (retireCountPerFrame, enableLowMemoryTrim, onUnload);
    }

    /// <param name="stayCount">So many of the last keys never retire by themselves.</param>
    /// <param name="capacity">Recorded by callers for later; the cache has no bound.</param>
    /// <param name="onUnload">Gets all keys in place of <paramref name="onRetire"/> when the cache is returned with unloading.</param>
    public static ZLruCache<T> Rent(Action<T>? onRetire, int stayCount, int capacity, float retireTime, int retireCountPerFrame,
        bool enableLowMemoryTrim, Action<T>? onUnload) => new(onRetire, stayCount, retireTime, retireCountPerFrame, enableLowMemoryTrim, onUnload);

    public static void Return(ref ZLruCache<T>? cache, bool unload)
    {
        if (cache is not { places_: not null } ended)
            return;
        cache = null;
        ended.TakeAll();
        ended.Tell(unload ? ended.onUnload_ : ended.onRetire_);
        ZRingList<T>.Return(ref ended.safeList_);
        ZDictionary<T, Place>.Return(ref ended.places_);
        ZList<T>.Return(ref ended.retireList_);
    }

    /// <summary>Makes the key the one that was released last.</summary>
    /// <param name="releaseNow">Lets it retire soon, whatever the times and counts of the cache.</param>
    public void Add(T key, bool releaseNow = false)
    {
        if (safeList_!.Count > 0)
            Remove(key);
        if (releaseNow || safeCount_ == 0)
        {
            places_![key] = new(currentTime_ + (releaseNow ? ReleaseNowTime : retireTime_), null);
            return;
        }
        places_![key] = new(0, safeList_.AddHead(key));
        if (safeList_!.Count > safeCount_)
            MoveToUnSafe(safeList_.Back()!.data);
    }

    public void Remove(T key)
    {
        if (safeList_!.Count > 0 && places_!.TryGetValue(key, out var place) && place.Staying is { } node)
            safeList_.Delete(ref node!);
        places_!.Remove(key);
    }

    /// <summary>Lets a key retire that stayed so far.</summary>
    public bool MoveToUnSafe(T key)
    {
        if (!places_!.TryGetValue(key, out var place) || place.Staying == null)
            return false;
        Remove(key);
        places_![key] = new(currentTime_ + retireTime_, null);
        return true;
    }

    public bool ContainsKey(T key) => places_!.ContainsKey(key);

    /// <summary>Retires keys whose time is over, not many at once. Owners call it every frame.</summary>
    public void TryRetire()
    {
        if (enableLowMemoryTrim_ && ResourceManager.OnLowMemory)
        {
            TryTrim();
            return;
        }
        currentTime_ = ResourceManager.RealtimeSinceStartup;
        if (places_!.Count == safeList_!.Count)
            return;
        foreach (var (key, place) in places_!)
            if (place.Staying == null && place.RetireTime < currentTime_)
            {
                retireList_!.Add(key);
                if (retireList_.Count > retireCountPerFrame_)
                    break;
            }
        foreach (var key in retireList_!)
            Remove(key);
        Tell(onRetire_);
    }

    /// <summary>Retires all keys.</summary>
    public void TryTrim()
    {
        TakeAll();
        Tell(onRetire_);
    }

    void TakeAll()
    {
        foreach (var key in safeList_!)
            retireList_!.Add(key);
        foreach (var (key, place) in places_!)
            if (place.Staying == null)
                retireList_!.Add(key);
        places_!.Clear();
        safeList_!.Clear();
    }

    // Whoever is told may add keys again, the same one too.
    void Tell(Action<T>? callback)
    {
        try
        {
            for (var i = 0; callback != null && i < retireList_!.Count; i++)
                callback(retireList_[i]);
        }
        finally
        {
            retireList_!.Clear();
        }
    }
}
