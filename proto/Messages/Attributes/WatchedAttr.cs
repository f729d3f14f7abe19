namespace Zproto;

/// <summary>An attribute as its watchers see it.</summary>
public abstract class WatchedAttr : IAttr
{
    // Hardly any attribute has more than one watcher, and that one is at hand. The others are replaced as a whole, since a watcher that
    // is told may bind or unbind some.
    Bound first;
    Bound[] others = [];

    public abstract bool IsDefault { get; }

    /// <summary>The value is an object, or has some.</summary>
    public virtual bool HoldsObjects => false;

    public abstract bool ParseProto(Attr attrPb);

    public abstract void ResetValue(bool markChanged);

    public void BindWatcher(IAttrWatcher watcher)
    {
        var bound = new Bound(watcher, !IsDeferred && watcher.IsImmediateExecuteValueChange);
        if (first.Watcher == null)
            first = bound;
        else
            others = [.. others, bound];
    }

    public void UnbindWatcher(IAttrWatcher watcher)
    {
        others = Array.FindAll(others, bound => bound.Watcher != watcher);
        if (first.Watcher == watcher)
            (first, others) = others is [var next, .. var rest] ? (next, rest) : (default, others);
    }

    /// <summary>Takes the place of another attribute: its watchers follow.</summary>
    public void TakeWatchers(WatchedAttr from)
    {
        if (from != this)
            (first, others, from.first, from.others) = (from.first, from.others, default, []);
    }

    public void MarkChanged()
    {
        var rest = others;
        first.Tell();
        foreach (var watcher in rest)
            watcher.Tell();
    }

    /// <summary>Nobody runs within a write, whatever the watchers want.</summary>
    protected virtual bool IsDeferred => false;

    readonly record struct Bound(IAttrWatcher? Watcher, bool IsImmediate)
    {
        public void Tell()
        {
            if (IsImmediate)
                Watcher!.OnAttrChanged();
            else
                Watcher?.MarkChanged(true);
        }
    }
}
