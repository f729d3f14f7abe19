/*
 * Answers contact, overlap and sweep questions for two convex bodies, choosing the method by their
 * cores. Spheres and capsules are solved as lines with one common radius, a round body sent
 * against a box as a capsule against triangles, and the rest by Jitter's NarrowPhase. Calculations
 * run relative to the moving body, and sweeps bring the touched point back into the world. Normals
 * lead from the still body to the moving one. A sweep changes distance only on a hit, so one
 * variable can be passed through many bodies to keep the nearest.
 */
using Jitter2.Collision;

namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>Two convex bodies: whether they touch, and where one meets the other on its way.</summary>
static class ConvexPair
{
    /// <summary>How deep the first is in the second, and its shortest way out.</summary>
    public static bool Contact(in ConvexShape moving, in ConvexShape still, out Vector3 normal, out float depth)
    {
        var radius = moving.Radius + still.Radius;
        if (moving.IsRound && still.IsRound)
            return RoundContact(moving, still, radius, out normal, out depth);

        // Relative to the first: far from the world's middle floats are too coarse.
        var at = (still.Position - moving.Position).Jitter();
        // In a shallow contact the cores stay apart and their distance is enough: radii of 0.5 in
        // sum and cores 0.3 apart give a depth of 0.2.
        ConvexShape a = still.WithoutRadius, b = moving.WithoutRadius;
        if (NarrowPhase.Distance(a, b, still.Rotation.Jitter(), moving.Rotation.Jitter(), at, default, out _, out _, out var way, out var distance)
            && distance > Lines.Touching)
        {
            (normal, depth) = (way.Fast(), radius - distance);
            // Cores at least as far apart as the radii give a depth of 0 or less: no contact,
            // although normal is set.
            return depth > 0;
        }
        // Here the cores touch or overlap, or Distance gave no answer, so the depth is measured
        // between the cores and the radius added afterwards.
        if (!NarrowPhase.MprEpa(a, b, still.Rotation.Jitter(), moving.Rotation.Jitter(), at, default, out _, out _, out way, out depth))
        {
            // It misses a few cores that only just meet.
            if (!NarrowPhase.MprEpa(still, moving, still.Rotation.Jitter(), moving.Rotation.Jitter(), at, default, out _, out _, out way, out depth))
            {
                (normal, depth) = (default, 0);
                return false;
            }
            // This depth was measured with the radii included, so they are not added again.
            normal = way.Fast();
            return depth > 0;
        }
        normal = way.Fast();
        depth += radius;
        return depth > 0;
    }

    /// <summary>Only whether they touch.</summary>
    public static bool Overlaps(in ConvexShape moving, in ConvexShape still) => moving.IsRound && still.IsRound
        ? RoundContact(moving, still, moving.Radius + still.Radius, out _, out _)
        : NarrowPhase.Overlap(still, moving, still.Rotation.Jitter(), moving.Rotation.Jitter(), (still.Position - moving.Position).Jitter(), default);

    /// <summary>The first place, nearer than <paramref name="distance"/>, where the moving one meets the other. They don't touch yet.</summary>
    public static bool Sweep(in ConvexShape moving, in ConvexShape still, Vector3 direction, ref float distance, out Vector3 normal, out Vector3 point)
    {
        if (moving.IsRound && still.IsRound)
            return RoundSweep(moving, still, direction, ref distance, out normal, out point);
        if (moving.IsRound && still.IsBox)
            return BoxSweep(moving, still, direction, ref distance, out normal, out point);
        (normal, point) = (default, default);
        var at = still.Position - moving.Position;
        // The direction has length 1, so time is a distance. The negated comparison also refuses
        // NaN.
        if (!NarrowPhase.Sweep(moving, still, moving.Rotation.Jitter(), still.Rotation.Jitter(), default, at.Jitter(), direction.Jitter(), default,
                out _, out var touched, out var way, out var time) || !(time < distance))
            return false;
        distance = time;
        // The moving body is passed first here but second in Contact, so the normal must be turned
        // round.
        normal = -way.Fast();
        point = touched.Fast() + moving.Position;
        return true;
    }

    static bool RoundContact(in ConvexShape moving, in ConvexShape still, float radius, out Vector3 normal, out float depth)
    {
        Vector3 axis = moving.Axis, other = still.Axis;
        var from = moving.Position - axis / 2;
        // Between leads from the still axis to the moving one, so this already points the way out.
        var way = Lines.Between(still.Position - other / 2 - from, other, axis);
        var distance = way.Length();
        depth = radius - distance;
        normal = default;
        if (depth <= 0)
            return false;
        // Axes that meet give no direction, so Aside takes one across both; for two spheres in one
        // place it is the x axis.
        normal = distance > Lines.Touching ? way / distance : Aside(axis, other);
        return true;
    }

    static bool RoundSweep(in ConvexShape moving, in ConvexShape still, Vector3 direction, ref float distance, out Vector3 normal, out Vector3 point)
    {
        Vector3 axis = moving.Axis, other = still.Axis, end = moving.Position - axis / 2;
        if (!Capsules.SweepLine(still.Position - other / 2 - end, other, axis, moving.Radius + still.Radius, direction, ref distance, out normal, out point))
            return false;
        // SweepLine gives a place on the core line; going the still radius along the normal brings
        // it to the surface.
        point += end + normal * still.Radius;
        return true;
    }

    /// <summary>Characters walk on boxes, so their faces are taken as triangles: only that is exact enough.</summary>
    static bool BoxSweep(in ConvexShape moving, in ConvexShape still, Vector3 direction, ref float distance, out Vector3 normal, out Vector3 point)
    {
        Vector3 axis = moving.Axis, end = moving.Position - axis / 2, middle = still.Position - end;
        still.Edges(out var x, out var y, out var z);
        // The distance shrinks with each hit, so a later face counts only if it is nearer.
        var hit = new CastHit { Distance = distance };
        FaceSweep(middle, x, y, z, axis, moving.Radius, direction, ref hit);
        FaceSweep(middle, y, z, x, axis, moving.Radius, direction, ref hit);
        FaceSweep(middle, z, x, y, axis, moving.Radius, direction, ref hit);
        (normal, point) = (hit.Normal, hit.Point + end);
        if (hit.Distance >= distance)
            return false;
        distance = hit.Distance;
        return true;
    }

    /// <summary>Of two opposite faces only the one that looks towards the capsule can be hit.</summary>
    static void FaceSweep(Vector3 middle, Vector3 front, Vector3 right, Vector3 up, Vector3 axis, float radius, Vector3 direction, ref CastHit hit)
    {
        // Turning right together with front keeps the winding of both triangles outward;
        // Capsules.Sweep lets everything through from behind.
        if (Vector3.Dot(front, direction) > 0)
            (front, right) = (-front, -right);
        Vector3 first = middle + front - right - up, last = middle + front + right + up;
        // Capsules.Sweep clears normal and point on a miss, so they are copied only after a hit.
        if (Capsules.Sweep(first, last - up * 2, last, axis, radius, direction, ref hit.Distance, out var normal, out var point))
            (hit.Normal, hit.Point) = (normal, point);
        if (Capsules.Sweep(first, last, first + up * 2, axis, radius, direction, ref hit.Distance, out normal, out point))
            (hit.Normal, hit.Point) = (normal, point);
    }

    /// <summary>A way out for two axes that cross: across both.</summary>
    static Vector3 Aside(Vector3 axis, Vector3 other) =>
        Vector3.Cross(axis, other).Direction()
        ?? Vector3.Cross(axis == default ? other : axis, Vector3.UnitZ).Direction()
        ?? Vector3.UnitX;
}
