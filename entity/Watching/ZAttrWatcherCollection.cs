using DAraz;

namespace Orvex.ZGame;

/// <summary>The watchers of one owner, in the order in which they run.</summary>
/// <param name="initWatcherCount">how many there is room for from the start</param>
public sealed class ZAttrWatcherCollection(int initWatcherCount)
{
    readonly List<ZAttrWatcher> attrWatchers_ = new(initWatcherCount);

    public int WatcherCount => attrWatchers_.Count;

    public T RegAttrWatcher<T>(ZAttrCollection attrs) where T : ZAttrWatcher, new()
    {
        var watcher = new T();
        watcher.Bind(attrs);
        attrWatchers_.Add(watcher);
        return watcher;
    }

    public void OnInit()
    {
        foreach (var watcher in attrWatchers_)
            if (watcher.IsValid)
                watcher.Init();
    }

    public void OnCreate()
    {
        foreach (var watcher in attrWatchers_)
            if (watcher.IsValid)
                watcher.Create();
    }

    /// <summary>The last one made ends first.</summary>
    public void OnDestroy()
    {
        for (var i = attrWatchers_.Count - 1; i >= 0; i--)
            if (attrWatchers_[i].IsValid)
                attrWatchers_[i].Destroy();
    }

    /// <summary>Runs those that are marked; one that fails does not keep the others from running.</summary>
    public void OnAttrChanged()
    {
        foreach (var watcher in attrWatchers_)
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
