namespace Zproto;

/// <summary>An attribute as its watchers see it.</summary>
public abstract class WatchedAttr : IAttr
{
    // Replaced as a whole, since a watcher that is told may bind or unbind others.
    IAttrWatcher[] bindWatchers_ = [];

    public abstract bool IsDefault { get; }

    public abstract bool ParseProto(Attr attrPb);

    public abstract void ResetValue(bool markChanged);

    public void BindWatcher(IAttrWatcher watcher) => bindWatchers_ = [.. bindWatchers_, watcher];

    public void UnbindWatcher(IAttrWatcher watcher) => bindWatchers_ = Array.FindAll(bindWatchers_, bound => bound != watcher);

    /// <summary>Takes the place of another attribute: its watchers follow.</summary>
    public void TakeWatchers(WatchedAttr from)
    {
        if (from != this)
            (bindWatchers_, from.bindWatchers_) = (from.bindWatchers_, []);
    }

    public void MarkChanged()
    {
        foreach (var watcher in bindWatchers_)
            Tell(watcher);
    }

    protected virtual void Tell(IAttrWatcher watcher)
    {
        if (watcher.IsImmediateExecuteValueChange)
            watcher.OnAttrChanged();
        else
            watcher.MarkChanged(true);
    }
}
