/*
 * Sweeps a body through a mesh and reports the first triangle that stops it. Run hands a point to
 * MeshRay; for other shapes it brings the body into mesh space and lets the tree call Visit for
 * each triangle whose box lies on the way. Visit tests for contact at the start, then sweeps. Each
 * nearer hit shortens Hit.Distance, which the tree reads through Reach to skip boxes farther off.
 */
namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>Finds the first triangle of a mesh in the way of a body.</summary>
ref struct MeshCast(TriangleTree tree, in MeshFrame frame, in Cast cast, float distance) : ITriangleVisitor
{
    readonly ref readonly MeshFrame frame = ref frame;
    readonly ref readonly Cast cast = ref cast;
    readonly Vector3 end = cast.Shape.Position - cast.Shape.Axis / 2, axis = cast.Shape.Axis, extent = cast.Shape.Extent;

    public CastHit Hit = new() { Distance = distance };
    public bool HasHit;

    public readonly float Reach => Hit.Distance;

    public static bool Run(TriangleTree tree, in MeshFrame frame, in Cast cast, ref float distance, out CastHit hit)
    {
        if (cast.Shape.IsPoint)
            return MeshRay.Run(tree, frame, cast.Shape.Position, cast.Direction, ref distance, out hit);
        var search = new MeshCast(tree, frame, cast, distance);
        tree.Cast(frame.ToMesh(cast.Shape.Position), frame.WayToMesh(cast.Direction), frame.ExtentOf(cast.Shape), ref search);
        hit = search.Hit;
        distance = hit.Distance;
        return search.HasHit;
    }

    public void Visit(int triangle)
    {
        // Corners are taken relative to the body, so the tests run near the zero point; the same
        // place is added to the contact point afterwards. Round shapes are measured from the end
        // where their axis begins, others from their position.
        frame.Corners(tree, triangle, cast.Shape.IsRound ? end : cast.Shape.Position, out var a, out var b, out var c);
        if (Begins(a, b, c, out var wayOut))
        {
            // A triangle the body begins in is not swept, even when StopsIn turns it down.
            if (cast.StopsIn(wayOut))
                (Hit, HasHit) = (CastHit.AtStart(cast.Shape, wayOut), true);
        }
        else if (cast.Shape.IsRound)
        {
            if (Capsules.Sweep(a, b, c, axis, cast.Shape.Radius, cast.Direction, ref Hit.Distance, out var normal, out var point))
                (Hit.Normal, Hit.Point, HasHit) = (normal, point + end, true);
        }
        else if (Vector3.Dot(Vector3.Cross(b - a, c - a), cast.Direction) <= 0
            && ConvexPair.Sweep(cast.Shape with { Position = default }, ConvexShape.Triangle(a, b, c), cast.Direction, ref Hit.Distance, out var normal, out var point))
            (Hit.Normal, Hit.Point, HasHit) = (normal, point + cast.Shape.Position, true);
    }

    /// <summary>Whether the body is in the triangle from the start.</summary>
    readonly bool Begins(Vector3 a, Vector3 b, Vector3 c, out Vector3 wayOut)
    {
        wayOut = default;
        var middle = cast.Shape.IsRound ? axis / 2 : default;
        // A cheap test of boxes around the body's middle comes first: corners with X from 3 to 5
        // and an extent of 2 are apart, as the smaller of 3 and 2 is not 3.
        if (Vector3.Min(a, Vector3.Min(b, c)) - middle is var min && Vector3.Max(a, Vector3.Max(b, c)) - middle is var max
            && (Vector3.Min(min, extent) != min || Vector3.Max(max, -extent) != max))
            return false;
        // Unless FindsAll is set, a triangle whose front faces along the movement does not count.
        if (!cast.FindsAll && Vector3.Dot(Vector3.Cross(b - a, c - a), cast.Direction) > 0)
            return false;
        return cast.Shape.IsRound
            ? Capsules.Contact(a, b, c, axis, cast.Shape.Radius, out wayOut, out _)
            : ConvexPair.Contact(cast.Shape with { Position = default }, ConvexShape.Triangle(a, b, c), out wayOut, out _);
    }
}
