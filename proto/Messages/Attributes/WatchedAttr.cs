namespace Zproto;

/// <summary>An attribute as its watchers see it.</summary>
public abstract class WatchedAttr : IAttr
{
    // One watcher, which is the usual case, or a list of them.
    object? bindWatchers_;

    public abstract bool IsDefault { get; }

    public abstract bool ParseProto(Attr attrPb);

    public abstract void ResetValue(bool markChanged);

    public void BindWatcher(IAttrWatcher watcher)
    {
        if (bindWatchers_ is List<IAttrWatcher> list)
            list.Add(watcher);
        else
            bindWatchers_ = bindWatchers_ is IAttrWatcher first ? new List<IAttrWatcher>(2) { first, watcher } : watcher;
    }

    public void UnbindWatcher(IAttrWatcher watcher)
    {
        if (ReferenceEquals(bindWatchers_, watcher))
            bindWatchers_ = null;
        else
            (bindWatchers_ as List<IAttrWatcher>)?.Remove(watcher);
    }

    /// <summary>Takes the place of another attribute: its watchers follow.</summary>
    public void TakeWatchers(WatchedAttr from)
    {
        if (from != this)
            (bindWatchers_, from.bindWatchers_) = (from.bindWatchers_, null);
    }

    public void MarkChanged()
    {
        if (bindWatchers_ is IAttrWatcher single)
            Tell(single);
        else if (bindWatchers_ is List<IAttrWatcher> list)
            // By position: a watcher may bind or unbind others.
            for (var i = 0; i < list.Count; i++)
                Tell(list[i]);
    }

    protected virtual void Tell(IAttrWatcher watcher)
    {
        if (watcher.IsImmediateExecuteValueChange)
            watcher.OnAttrChanged();
        else
            watcher.MarkChanged(true);
    }
}
