using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Reacts to changes of certain attributes of one owner. As a rule a change only marks it, and it runs once when the owner's
/// turn comes, however many of its attributes changed.
/// </summary>
public abstract class ZAttrWatcher : IAttrWatcher
{
    bool enabled_ = true;
    ZAttrCollection? attrs_;
    ZAttrWatcherCollection? others_;
    int place_;

    public bool IsChanged { get; private set; }

    /// <summary>One that is off misses the changes made meanwhile.</summary>
    public bool Enabled
    {
        get => enabled_ && IsValid;
        set
        {
            enabled_ = value;
            if (!value)
                others_?.HasDisabled = true;
        }
    }

    /// <summary>Runs within the write instead.</summary>
    public virtual bool IsImmediateExecuteValueChange => false;

    /// <summary>False for a watcher that this owner does without.</summary>
    protected internal virtual bool IsValid => true;

    /// <summary>What it watches.</summary>
    protected abstract uint[] CheckAttrIndex { get; }

    public void MarkChanged(bool isChanged)
    {
        IsChanged = isChanged && Enabled;
        if (IsChanged)
            others_?.Mark(place_);
    }

    public abstract void OnAttrChanged();

    /// <summary>Runs in its turn among the watchers of its owner.</summary>
    internal void Join(ZAttrWatcherCollection others, int place) => (others_, place_) = (others, place);

    internal void Bind(ZAttrCollection attrs)
    {
        if (attrs_ != null)
            return;
        attrs_ = attrs;
        foreach (var attrIndex in CheckAttrIndex)
            attrs.BindAttrWatcher(attrIndex, this);
    }

    internal void Unbind()
    {
        if (attrs_ != null)
            foreach (var attrIndex in CheckAttrIndex)
                attrs_.UnbindAttrWatcher(attrIndex, this);
        attrs_ = null;
    }

    internal void Init() => OnInit();

    internal void Create() => OnCreate();

    internal void Destroy()
    {
        OnDestroy();
        IsChanged = false;
        enabled_ = true;
    }

    protected virtual void OnInit() { }

    protected virtual void OnCreate() { }

    protected virtual void OnDestroy() { }
}
