using DAraz;

namespace Orvex.ZGame;

/// <summary>The watchers of one owner, in the order in which they run. It has room for exactly those that its owner registers.</summary>
public sealed class ZAttrWatcherCollection(int initWatcherCount)
{
    readonly ZAttrWatcher[] attrWatchers_ = new ZAttrWatcher[Math.Max(initWatcherCount, 1)];
    int watcherCount_;

    public int WatcherCount => attrWatchers_.Length;

    ReadOnlySpan<ZAttrWatcher> Registered => new(attrWatchers_, 0, watcherCount_);

    /// <summary>Null if there is no room left.</summary>
    public T? RegAttrWatcher<T>(ZAttrCollection attrs) where T : ZAttrWatcher, new()
    {
        if (watcherCount_ == attrWatchers_.Length)
        {
            ZDebug.LogError("AttrWatcherCollection is full, can not register more watcher");
            return null;
        }
        var watcher = new T();
        watcher.Bind(attrs);
        attrWatchers_[watcherCount_++] = watcher;
        return watcher;
    }

    public void OnInit()
    {
        foreach (var watcher in Registered)
            if (watcher.IsValid)
                watcher.Init();
    }

    public void OnCreate()
    {
        foreach (var watcher in Registered)
            if (watcher.IsValid)
                watcher.Create();
    }

    /// <summary>The last one made ends first.</summary>
    public void OnDestroy()
    {
        for (var i = watcherCount_ - 1; i >= 0; i--)
            if (attrWatchers_[i].IsValid)
                attrWatchers_[i].Destroy();
    }

    /// <summary>Runs those that are marked; one that fails does not keep the others from running.</summary>
    public void OnAttrChanged()
    {
        foreach (var watcher in Registered)
        {
            if (!watcher.IsChanged)
                continue;
            watcher.MarkChanged(false);
            try
            {
                watcher.OnAttrChanged();
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "{0} failed", watcher.GetType().Name);
            }
        }
    }
}
