/*
 * Tests boxes and balls against planes that face inwards, eight at a time. The constructor turns
 * the planes into one vector per component; both tests then take the signed distance to each
 * plane, widen it by the reach of the shape and look at the sign bits. Planes beyond the eighth
 * form a second set, which TouchesMore tests only when the first eight let the shape pass.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>Planes side by side, so that a box is held against eight of them at once.</summary>
internal readonly struct Frustum
{
    readonly Vector256<float> x, y, z, distance, reachX, reachY, reachZ;
    readonly Vector256<float> x2, y2, z2, distance2;
    readonly bool hasMore;

    public Frustum(in CullingParameters view) : this(view.Planes[..view.PlaneCount]) { }

    /// <summary>
    /// There is room for 16 planes at most, as each component has 16 lanes.
    /// </summary>
    public Frustum(ReadOnlySpan<Plane> planes)
    {
        // A plane without a normal and with a positive distance has everything inside.
        Span<float> lanes = stackalloc float[64];
        lanes[48..].Fill(1);
        for (var i = 0; i < planes.Length; i++)
            (lanes[i], lanes[16 + i], lanes[32 + i], lanes[48 + i]) = (planes[i].Normal.X, planes[i].Normal.Y, planes[i].Normal.Z, planes[i].Distance);
        (x, y, z, distance) = (Vector256.Create<float>(lanes), Vector256.Create<float>(lanes[16..]), Vector256.Create<float>(lanes[32..]), Vector256.Create<float>(lanes[48..]));
        (reachX, reachY, reachZ) = (Vector256.Abs(x), Vector256.Abs(y), Vector256.Abs(z));
        hasMore = planes.Length > Vector256<float>.Count;
        (x2, y2, z2, distance2) = (Vector256.Create<float>(lanes[8..]), Vector256.Create<float>(lanes[24..]), Vector256.Create<float>(lanes[40..]), Vector256.Create<float>(lanes[56..]));
    }

    /// <summary>False when the box lies wholly outside one of the planes.</summary>
    public bool Touches(in Bounds b)
    {
        // With normal (1, 0, 0), distance 5 and a box at x = -7 that reaches 1, this gives -7 + 5
        // + 1 = -1: the sign bit is set, so the box is outside.
        var near = x * b.Center.X + y * b.Center.Y + z * b.Center.Z + distance + reachX * b.Extents.X + reachY * b.Extents.Y + reachZ * b.Extents.Z;
        return near.ExtractMostSignificantBits() == 0 && (!hasMore || TouchesMore(b));
    }

    /// <summary>The same for a ball.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Touches(Vector3 center, float radius)
    {
        // The radius is added unscaled, so normals must have length 1.
        var near = Vector256.MultiplyAddEstimate(x, Vector256.Create(center.X), Vector256.MultiplyAddEstimate(y, Vector256.Create(center.Y),
            Vector256.MultiplyAddEstimate(z, Vector256.Create(center.Z), distance + Vector256.Create(radius))));
        var touches = near.ExtractMostSignificantBits() == 0;
        // The second set tests a cube around the ball, which may pass where the ball just misses.
        return hasMore ? touches && TouchesMore(new Bounds(center, Vector3.One * (radius * 2))) : touches;
    }

    bool TouchesMore(in Bounds b)
    {
        var near = x2 * b.Center.X + y2 * b.Center.Y + z2 * b.Center.Z + distance2
            + Vector256.Abs(x2) * b.Extents.X + Vector256.Abs(y2) * b.Extents.Y + Vector256.Abs(z2) * b.Extents.Z;
        return near.ExtractMostSignificantBits() == 0;
    }
}
