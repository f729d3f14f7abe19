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

    public bool IsChanged { get; private set; }

    /// <summary>One that is off misses the changes made meanwhile.</summary>
    public bool Enabled
    {
        get => enabled_ && IsValid;
        set => enabled_ = value;
    }

    /// <summary>Runs within the write instead.</summary>
    public virtual bool IsImmediateExecuteValueChange => false;

    /// <summary>False for a watcher that this owner does without.</summary>
    protected internal virtual bool IsValid => true;

    /// <summary>What it watches.</summary>
    protected abstract uint[] CheckAttrIndex { get; }

    public void MarkChanged(bool isChanged) => IsChanged = isChanged && Enabled;

    public abstract void OnAttrChanged();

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
