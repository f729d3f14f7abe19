using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// A path to travel along. A place on it is the number of a point and t, which runs from 0 there to 1 at the next point.
/// </summary>
public abstract partial class ZPathWayItemBase : PathItem
{
    const float Ahead = 0.1f;

    int Last => Points.Count - 1;

    public ZPathWayPointBase? GetPoint(int index) => (uint)index < (uint)Points.Count ? Points[index] as ZPathWayPointBase : null;

    /// <summary>The place between two points, relative to the path.</summary>
    public abstract Vector3 GetPoint(int index, int nextIndex, float t);

    /// <summary>Where the path leads from a place; not of length 1.</summary>
    public abstract Vector3 GetDir(int index, float t);

    public Vector3 GetBezierPoint(int index, int nextIndex, float t)
    {
        if (!TryGetEnds(index, nextIndex, out var a, out var b, out var end))
            return end;
        var r = 1 - t;
        return a.Position * (r * r * r) + a.OutTangentPos * (3 * r * r * t) + b.InTangentPos * (3 * r * t * t) + b.Position * (t * t * t);
    }

    public Vector3 GetLinePoint(int index, int nextIndex, float t) =>
        TryGetEnds(index, nextIndex, out var a, out var b, out var end) ? a.Position + (b.Position - a.Position) * t : end;

    public Vector3 GetLineDir(int index) => GetPoint(index) is { } a && GetPoint(index + 1) is { } b ? (b.Position - a.Position).Normalized : Vector3.Zero;

    public Vector3 GetBezierDir(int index, float t)
    {
        if (GetPoint(index) is not { } a)
            return Vector3.Zero;
        if (index == Last)
        {
            var before = GetPoint(Math.Max(index - 1, 0))!;
            return Mathf.Approximately(before.LengthToNextPoint, 0)
                ? a.Position - before.Position
                : a.Position - GetBezierPoint(index - 1, index, Mathf.Clamp01(1 - Ahead / before.LengthToNextPoint));
        }
        return Mathf.Approximately(a.LengthToNextPoint, 0)
            ? GetPoint(index + 1)!.Position - a.Position
            : GetBezierPoint(index, index + 1, Mathf.Clamp01(t + Ahead / a.LengthToNextPoint)) - GetBezierPoint(index, index + 1, t);
    }

    /// <param name="end">what the path yields where there is no segment: its last point, or zero</param>
    bool TryGetEnds(int index, int nextIndex, out ZPathWayPointBase a, out ZPathWayPointBase b, out Vector3 end)
    {
        a = GetPoint(index)!;
        b = GetPoint(nextIndex)!;
        end = index == Last && a != null ? a.Position : Vector3.Zero;
        return index != Last && index <= nextIndex && a != null && b != null;
    }
}
