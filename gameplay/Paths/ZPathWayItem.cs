/*
 * Chooses between straight and curved segments for a walker's path: PathType decides which of the
 * base's calculations answers GetPoint and GetDir, and any other type yields zero. Clone rents the
 * copy and its points, so edits to them leave this path alone. Recycle hands the item to the same
 * shared pool.
 */
using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>A path that somebody walks.</summary>
public sealed class ZPathWayItem : ZPathWayItemBase, ICloneable<ZPathWayItem>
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

    /// <summary>
    /// A straight segment has one direction, so t counts only for curves. At the last point a line
    /// yields zero, while a curve looks back along the segment before.
    /// </summary>
    public override Vector3 GetDir(int index, float t) => PathType switch
    {
        PathType.Linear => GetLineDir(index),
        PathType.CubicBezier => GetBezierDir(index, t),
        _ => Vector3.Zero,
    };

    /// <summary>A rented copy to be edited: its segments are measured anew when it is saved.</summary>
    public ZPathWayItem Clone()
    {
        var copy = ZObjectPool<ZPathWayItem>.Shared.Rent();
        (copy.FullName, copy.PathType, copy.WayPointSample, copy.OriginalPos, copy.SampleFrequency) = (FullName, PathType, WayPointSample, OriginalPos, SampleFrequency);
        foreach (var point in Points)
        {
            var copied = ((ZPathWayPoint)point).Clone();
            // The point's Clone takes the length along, but edits would make it wrong.
            copied.LengthToNextPoint = 0;
            copy.Points.Add(copied);
        }
        return copy;
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        PathType = default;
        WayPointSample = default;
    }

    public override void Recycle() => ZObjectPool<ZPathWayItem>.Shared.Recycle(this);
}
