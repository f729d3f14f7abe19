/*
 * Answers contact, overlap, cast and nearest-point questions about one collider from the shape,
 * frame and box that Update stored, so the answers are as old as the last Update. Contacts are
 * tried on the box first; then a triangle mesh goes to MeshContact and the other types to
 * ConvexPair. Meets sends meshes to MeshCast, and for the rest looks for a contact at the start
 * before it pierces or sweeps. Normals lead out of this collider.
 */
using Jitter2.Collision;

namespace VeltEngine.Physics;

using Quaternion = System.Numerics.Quaternion;
using Vector3 = System.Numerics.Vector3;

partial class SceneCollider
{
    /// <summary>How deep a body is in this one, and its shortest way out.</summary>
    public bool Contact(in ConvexShape body, out Vector3 normal, out float depth) => Contact(body, false, out normal, out depth);

    /// <summary>The same answer without looking for the deepest place.</summary>
    public bool Overlaps(in ConvexShape body) => Mesh is TriangleMesh ? Contact(body, true, out _, out _) : TouchesBox(body) && ConvexPair.Overlaps(body, shape);

    /// <summary>Two meshes pass through each other.</summary>
    public bool Overlaps(SceneCollider other) => other.Mesh is TriangleMesh ? Mesh is not TriangleMesh && other.Overlaps(shape) : Overlaps(other.shape);

    public bool Contact(SceneCollider moving, out Vector3 normal, out float depth)
    {
        if (moving.Mesh is not TriangleMesh)
            return Contact(moving.shape, out normal, out depth);
        (normal, depth) = (default, 0);
        // The roles are swapped: the moving mesh is asked about this shape, so the normal leads
        // this one out of the mesh and must be turned round. Two meshes give false.
        var touches = Mesh is not TriangleMesh && moving.Contact(shape, out normal, out depth);
        normal = -normal;
        return touches;
    }

    /// <summary>Where the body meets this one, if that is nearer than <paramref name="distance"/>.</summary>
    public bool Meets(in Cast cast, ref float distance, out CastHit hit)
    {
        if (Mesh is TriangleMesh triangles)
        {
            hit = default;
            return HasVolume && MeshCast.Run(triangles.Tree, frame, cast, ref distance, out hit);
        }
        // A body that is in contact at its start hits at distance 0 only if StopsIn accepts the
        // way out. Otherwise the cast ignores this collider altogether and distance keeps its
        // value.
        if (TouchesBox(cast.Shape) && Contact(cast.Shape, out var wayOut, out _))
        {
            hit = CastHit.AtStart(cast.Shape, wayOut);
            if (!cast.StopsIn(wayOut))
                return false;
            distance = 0;
            return true;
        }
        hit = default;
        if (!(cast.Shape.IsPoint
                ? Pierce(cast, ref distance, out hit.Normal, out hit.Point)
                : ConvexPair.Sweep(cast.Shape, shape, cast.Direction, ref distance, out hit.Normal, out hit.Point)))
            return false;
        hit.Distance = distance;
        return true;
    }

    /// <summary>The place in it that is nearest to a point: the point itself when that is inside.</summary>
    public Vector3 ClosestPoint(Vector3 point)
    {
        // With radius 0 the ball is the point itself, so a contact means that the point is inside
        // or on the surface.
        var ball = ConvexShape.Sphere(point, 0);
        if (Mesh is not TriangleMesh && Contact(ball, out _, out _))
            return point;

        // A ball that surely reaches the collider is deepest in it at the nearest place.
        ball.Radius = Vector3.Distance(middle, point) + extent.Length() + 1;
        // For a sphere of radius 1 and a point 5 from its centre, depth is Radius + 1 - 5, so
        // Radius - depth is 4 and the answer lies 4 towards the centre, on the surface. Without
        // contact the point comes back unchanged.
        return Contact(ball, out var normal, out var depth) ? point - normal * (ball.Radius - depth) : point;
    }

    /// <summary>A mesh that was flattened by its scale has no inside to look into.</summary>
    bool HasVolume => size.X * size.Y * size.Z != 0;

    /// <summary>
    /// With any set, a mesh may stop at the first touch, so callers must not use the normal and
    /// depth; convex shapes take no notice of it.
    /// </summary>
    bool Contact(in ConvexShape body, bool any, out Vector3 normal, out float depth)
    {
        (normal, depth) = (default, 0);
        if (!TouchesBox(body))
            return false;
        return Mesh is TriangleMesh triangles
            ? HasVolume && MeshContact.Run(triangles.Tree, frame, body, any, out normal, out depth)
            : ConvexPair.Contact(body, shape, out normal, out depth);
    }

    /// <summary>
    /// Boxes that only touch count: centres 3 apart with half sizes 1 and 2 leave a gap of 0. NaN
    /// gives false.
    /// </summary>
    bool TouchesBox(in ConvexShape body) =>
        Vector3.Abs(body.Position - middle) is var between && between - extent - body.Extent is var gap && gap is { X: <= 0, Y: <= 0, Z: <= 0 };

    /// <summary>A ray that begins outside.</summary>
    bool Pierce(in Cast cast, ref float distance, out Vector3 normal, out Vector3 point)
    {
        (normal, point) = (default, default);
        var from = cast.Shape.Position;
        if (Type == ZPhysx.ColliderType.Box)
        {
            if (!PierceBox(from, cast.Direction, ref distance, out normal))
                return false;
        }
        else if (shape.IsRound)
        {
            // The line begins half an axis before the centre, measured from the start of the ray.
            var axis = shape.Axis;
            if (!new RoundedLine(axis, shape.Radius, cast.Direction).Meets(shape.Position - axis / 2 - from, ref distance, ref normal, out _))
                return false;
        }
        else
        {
            // The shape is placed relative to the ray, which therefore starts at the origin. The
            // negated test also refuses a NaN distance.
            if (!NarrowPhase.RayCast(shape, shape.Rotation.Jitter(), (shape.Position - from).Jitter(), default, cast.Direction.Jitter(), out var way, out var outward)
                || !(way < distance))
                return false;
            (distance, normal) = (way, outward.Fast());
        }
        point = from + cast.Direction * distance;
        return true;
    }

    bool PierceBox(Vector3 from, Vector3 direction, ref float distance, out Vector3 normal)
    {
        // In the box's own axes its faces lie at plus and minus half, so each axis can be solved
        // alone.
        var back = Quaternion.Conjugate(shape.Rotation);
        Vector3 start = Vector3.Transform(from - shape.Position, back), way = Vector3.Transform(direction, back), half = Vector3.Abs(size);
        float entry = float.NegativeInfinity, exit = distance;
        normal = default;
        for (var i = 0; i < 3; i++)
        {
            // A ray along the faces would divide by almost 0. It misses if it runs outside them;
            // otherwise this axis sets no limit.
            if (MathF.Abs(way[i]) < 1e-12f)
            {
                if (MathF.Abs(start[i]) > half[i])
                    return false;
                continue;
            }
            var side = MathF.CopySign(half[i], way[i]);
            // The near face is opposite to side. From -5 with half 1 and way 1, it is met at 4 and
            // the far one at 6. The latest entry of the three axes decides the face and its
            // normal.
            if ((-side - start[i]) / way[i] is var near && near > entry)
            {
                entry = near;
                normal = default;
                normal[i] = -MathF.Sign(way[i]);
            }
            exit = MathF.Min(exit, (side - start[i]) / way[i]);
        }
        // A negative entry means that the box is behind or around the start, and an entry past the
        // exit that the ray goes by. An equal distance is not nearer, so it is refused.
        if (entry < 0 || entry > exit || entry >= distance)
            return false;
        distance = entry;
        normal = Vector3.Transform(normal, shape.Rotation);
        return true;
    }
}
