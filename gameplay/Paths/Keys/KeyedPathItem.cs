using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>A path that is laid over time. It owns the curve that goes through its points.</summary>
public abstract class KeyedPathItem<TItem, TPoint> : PathItem, ICloneable<TItem>
    where TItem : KeyedPathItem<TItem, TPoint>, new() where TPoint : KeyedPathPoint<TPoint>, new()
{
    public ZCurvePos Curve { get; private set; } = null!;

    public Vector3 Evaluate(float time) => Curve.Evaluate(time);

    /// <summary>A rented copy with a curve of its own.</summary>
    public TItem Clone()
    {
        var copy = ZObjectPool<TItem>.Shared.Rent();
        (copy.FullName, copy.OriginalPos) = (FullName, OriginalPos);
        foreach (var point in Points)
            copy.Points.Add(((TPoint)point).Copy());
        return copy;
    }

    public override void OnRent()
    {
        base.OnRent();
        Curve = ZObjectPool<ZCurvePos>.Shared.Rent();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        Curve.Recycle();
        Curve = null!;
    }

    public override void Recycle() => ZObjectPool<TItem>.Shared.Recycle((TItem)this);
}
