using DAraz;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>An authored path or one of its points.</summary>
public abstract class TreeData : IObjPooled
{
    bool hasChange_;

    /// <summary>A loaded path has the name that it was asked for by.</summary>
    public string FullName { get; set; } = "";

    public uint ID => ZMisc.Hash33(FullName) & 0x7FFFFF;

    /// <summary>An author has something to save.</summary>
    public bool HasChange
    {
        get => GetHasChange();
        set => SetHasChange(value);
    }

    protected virtual bool GetHasChange() => hasChange_;

    protected virtual void SetHasChange(bool change) => hasChange_ = change;

    public virtual void OnRent() { }

    public virtual void OnRecycle() => (FullName, hasChange_) = ("", false);

    public abstract void Recycle();
}
