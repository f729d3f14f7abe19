using DAraz;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>An authored path or one of its points.</summary>
public abstract class TreeData : IObjPooled
{
    /// <summary>A loaded path has the name that it was asked for by.</summary>
    public string FullName { get; set; } = "";

    public uint ID => ZMisc.Hash33(FullName) & 0x7FFFFF;

    public virtual void OnRent() { }

    public virtual void OnRecycle() => FullName = "";

    public abstract void Recycle();
}
