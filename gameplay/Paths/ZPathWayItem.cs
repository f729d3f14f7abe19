using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>A path that somebody walks.</summary>
public sealed class ZPathWayItem : ZPathWayItemBase
{
    public PathType PathType { get; set; }

    /// <summary>In which order a walker visits the points.</summary>
    public EWayPointSample WayPointSample { get; set; }

    public ZPathWayPoint? GetPathPoint(int index) => GetPoint(index) as ZPathWayPoint;

    public override Vector3 GetPoint(int index, int nextIndex, float t) => PathType switch
    {
        PathType.Linear => GetLinePoint(index, nextIndex, t),
        PathType.CubicBezier => GetBezierPoint(index, nextIndex, t),
        _ => Vector3.Zero,
    };

    public override Vector3 GetDir(int index, float t) => PathType switch
    {
        PathType.Linear => GetLineDir(index),
        PathType.CubicBezier => GetBezierDir(index, t),
        _ => Vector3.Zero,
    };

    public override void OnRecycle()
    {
        base.OnRecycle();
        PathType = default;
        WayPointSample = default;
    }

    public override void Recycle() => ZObjectPool<ZPathWayItem>.Shared.Recycle(this);
}
