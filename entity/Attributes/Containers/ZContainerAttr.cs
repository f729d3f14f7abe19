using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// An attribute with a container of its own: a write copies what the caller's container holds. No server sends these.
/// </summary>
public abstract class ZContainerAttr<T> : ZAttr<T?> where T : class
{
    public sealed override bool ParseProto(Attr attrPb) => throw new NotSupportedException();

    public sealed override void SetValue(T? value)
    {
        var own = Value ?? Rent();
        if (value == null)
            Clear(own);
        else if (value != own)
            Copy(value, own);
        Hold(own, false);
    }

    /// <summary>Empties the container; if nobody is told, it goes back to its pool.</summary>
    public sealed override void ResetValue(bool markChanged)
    {
        var own = Value;
        if (own != null && markChanged)
            Clear(own);
        else if (own != null)
            Return(ref own);
        Hold(own, true);
        if (markChanged)
            MarkChanged();
    }

    protected abstract T Rent();

    protected abstract void Return(ref T? own);

    protected abstract void Clear(T own);

    /// <summary>Gives the own container what the other one holds, in place of what it held.</summary>
    protected abstract void Copy(T from, T own);
}
