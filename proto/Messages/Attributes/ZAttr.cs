using DAraz.Pool;

namespace Zproto;

/// <summary>An attribute with its value and whoever watches it. A pooled value belongs to the attribute.</summary>
public abstract class ZAttr<T> : IAttr
{
    static readonly bool valueIsPooled_ = typeof(T).IsAssignableTo(typeof(IObjPooled));

    // One watcher, which is the usual case, or a list of them.
    object? bindWatchers_;

    protected ZAttr() => Value = Initial;

    public bool IsDefault { get; private set; } = true;

    public T Value { get; private set; }

    /// <summary>What the attribute holds while nothing has set it; a new object at each read if the type is pooled.</summary>
    protected virtual T Initial => default!;

    public abstract bool ParseProto(Attr attrPb);

    public virtual void SetValue(T value)
    {
        if (valueIsPooled_)
            (Value as IObjPooled)?.Recycle();
        Value = value;
        IsDefault = false;
    }

    public virtual void ResetValue(bool markChanged)
    {
        SetValue(Initial);
        IsDefault = true;
        if (markChanged)
            MarkChanged();
    }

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

    public void MarkChanged()
    {
        if (bindWatchers_ is IAttrWatcher single)
            Tell(single);
        else if (bindWatchers_ is List<IAttrWatcher> list)
            // By position: a watcher may bind or unbind others.
            for (var i = 0; i < list.Count; i++)
                Tell(list[i]);
    }

    static void Tell(IAttrWatcher watcher)
    {
        if (watcher.IsImmediateExecuteValueChange)
            watcher.OnAttrChanged();
        else
            watcher.MarkChanged(true);
    }
}
