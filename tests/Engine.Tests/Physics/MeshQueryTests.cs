/*
 * Puts random questions to the physics scene and checks the answers independently. Casts are
 * compared with Expected, which tries each triangle in turn: a plane test for the ray and
 * Jitter2's sweep for the capsule. Penetration is checked against the scene's own overlap query,
 * just before and just after the way out. All random values come from one seeded generator, so an
 * added or moved draw changes all questions after it.
 */
using Jitter2.Collision;
using Jitter2.LinearMath;
using ZPhysx;
using static VeltEngine.Physics.PhysicsLibrary;

namespace VeltEngine.Tests.Physics;

/// <summary>What a mesh answers is compared with another library's answers for each of its triangles.</summary>
public unsafe class MeshQueryTests
{
    const int Triangles = 400, Questions = 3000;
    const float Radius = 0.3f, Height = 1.7f;

    readonly Random random = new(7);
    readonly Vector3[] corners;
    /// <summary>
    /// The triangles share no corners, so the indices just count up; 1200 of them fit in a ushort.
    /// </summary>
    readonly ushort[] indices = [.. Enumerable.Range(0, Triangles * 3).Select(i => (ushort)i)];

    public MeshQueryTests()
    {
        corners = new Vector3[Triangles * 3];
        for (var i = 0; i < corners.Length; i += 3)
        {
            // The corners lie within 2 of a common middle on each axis, which keeps the triangles
            // small and spread over the space that is asked about.
            var middle = Place(10);
            (corners[i], corners[i + 1], corners[i + 2]) = (middle + Place(2), middle + Place(2), middle + Place(2));
        }
    }

    /// <summary>
    /// The last scale mirrors the mesh, which swaps the front and back of its triangles.
    /// </summary>
    public static TheoryData<Vector3> Scales => [Vector3.One, new(1.5f, 0.7f, 1.2f), new(-1, 1.3f, 1)];

    [Theory]
    [MemberData(nameof(Scales))]
    public void Casts_stop_at_the_nearest_front(Vector3 scale)
    {
        using var world = new TestWorld();
        var rotation = Quaternion.Euler(20, 130, 50);
        var shift = new Vector3(3, -1, 2);
        world.Mesh(corners, indices, shift, rotation, scale);
        // Scale, then rotation, then shift: the order in which the scene must place the mesh for
        // the two sides to agree.
        var placed = corners.Select(c => shift + rotation * Vector3.Scale(c, scale)).ToArray();
        var isMirrored = scale.X * scale.Y * scale.Z < 0;
        int rayHits = 0, sweepHits = 0, wrong = 0;
        for (var i = 0; i < Questions; i++)
        {
            var way = TestWorld.Way(Place(14), Place(1).Normalized, 5);
            var turn = Quaternion.Euler(Place(180));
            var (ray, sweep) = Expected(placed, isMirrored, way, turn, out var beginsInside);
            var found = scene_raycast(world.Scene, way, out var hit);
            Assert.True(Same(found ? hit.Distance : float.PositiveInfinity, ray, way.MaxDistance), $"ray {i}: {(found ? hit.Distance : -1)}, not {ray}");
            rayHits += found ? 1 : 0;
            // A sweep that starts in contact has no clear distance to compare; the ray has none of
            // this trouble and was checked before.
            if (beginsInside)
                continue;
            found = scene_capsulecast(world.Scene, way, turn, Radius, Height, out hit);
            sweepHits += found ? 1 : 0;
            if (!Same(found ? hit.Distance : float.PositiveInfinity, sweep, way.MaxDistance))
                wrong++;
        }
        // If nearly all questions missed, both sides would agree without proving anything.
        Assert.True(rayHits > 100 && sweepHits > 400, $"too few hits: {rayHits} and {sweepHits}");
        // Two iterative sweeps may part at a grazing edge, so one disagreement is allowed; the
        // rays get no such allowance.
        Assert.True(wrong <= 1, $"{wrong} of {Questions} sweeps ended elsewhere");
    }

    [Fact]
    public void The_way_out_leads_out()
    {
        using var world = new TestWorld();
        int inside = 0;
        for (var i = 0; i < Questions; i++)
        {
            // One triangle is alone in the scene, so the way out can't lead into another. For i =
            // 401 the remainder is 1, and corners 3, 4 and 5 are used.
            var mesh = world.Mesh([corners[i % Triangles * 3], corners[i % Triangles * 3 + 1], corners[i % Triangles * 3 + 2]], [0, 1, 2]);
            var place = corners[i % Triangles * 3] + Place(0.8f);
            var turn = Quaternion.Euler(Place(180));
            var touches = scene_ovlapcapsule(world.Scene, place, turn, Radius, Height, -1, 0);
            Assert.Equal(touches, compute_penetration_capsule(place, turn, Radius, Height, mesh, out var wayOut, out var depth));
            if (touches)
            {
                inside++;
                Assert.InRange(wayOut.Length, 0.999f, 1.001f);
                // Going 0.001 further than the depth must free the capsule and 0.001 less must
                // not, so the depth is exact along this direction.
                Assert.False(scene_ovlapcapsule(world.Scene, place + wayOut * (depth + 0.001f), turn, Radius, Height, -1, 0), $"{i}: still inside");
                Assert.True(scene_ovlapcapsule(world.Scene, place + wayOut * (depth - 0.001f), turn, Radius, Height, -1, 0), $"{i}: too far out");
            }
            // Without this, the overlap queries of later rounds would also find this triangle.
            rigidactor_remove_collider(world.Ground, mesh);
        }
        Assert.True(inside > 500, $"too few overlaps: {inside}");
    }

    /// <summary>
    /// Near the limit either answer is right: with a limit of 5 and 4.9995 expected, a miss
    /// (infinity) passes as well as a hit beyond 4.998. Elsewhere the two must agree to 0.001.
    /// </summary>
    static bool Same(float found, float expected, float limit) =>
        expected > limit - 0.001f ? found > limit - 0.002f : MathF.Abs(found - expected) < 0.001f;

    (float Ray, float Sweep) Expected(Vector3[] placed, bool isMirrored, QueryCastInfo way, Quaternion turn, out bool beginsInside)
    {
        beginsInside = false;
        var (ray, sweep) = (float.PositiveInfinity, float.PositiveInfinity);
        // Height includes the round ends, but this shape wants half of the straight part: 1.7 / 2
        // - 0.3 = 0.55.
        var capsule = SupportPrimitives.CreateCapsule(Radius, Height / 2 - Radius);
        turn *= Quaternion.Euler(0, 0, 90);   // theirs stands upright
        for (var i = 0; i < placed.Length; i += 3)
        {
            Vector3 a = placed[i], b = placed[i + 1], c = placed[i + 2];
            // The normal of the front. A mirrored placement reverses the order of the corners, so
            // the sign has to be turned back.
            var face = Vector3.Cross(b - a, c - a) * (isMirrored ? -1 : 1);
            var triangle = new Triangle(J(a), J(b), J(c));
            // Casts hit fronts only; a triangle whose normal points along the cast is seen from
            // behind.
            if (Vector3.Dot(face, way.Dir) > 0)
                continue;
            if (new Plane(face.Normalized, a).Raycast(new(way.OriginPos, way.Dir), out var distance) && Contains(a, b, c, way.OriginPos + way.Dir * distance))
                ray = MathF.Min(ray, distance);
            // The direction has length one, so the time of the sweep is also its distance. The
            // maximum distance is not applied here; Same deals with it.
            if (NarrowPhase.Sweep(capsule, triangle, new(turn.X, turn.Y, turn.Z, turn.W), JQuaternion.Identity, J(way.OriginPos), default, J(way.Dir), default, out _, out _, out _, out var time))
            {
                beginsInside |= time <= 0;
                sweep = MathF.Min(sweep, time);
            }
        }
        return (ray, sweep);
    }

    static bool Contains(Vector3 a, Vector3 b, Vector3 c, Vector3 p)
    {
        var face = Vector3.Cross(b - a, c - a);
        // The point is inside if it lies on the inner side of all three edges; on an edge the
        // product is 0, which counts as inside. Measuring against the triangle's own normal makes
        // this work for either order of corners.
        return Vector3.Dot(Vector3.Cross(b - a, p - a), face) >= 0 && Vector3.Dot(Vector3.Cross(c - b, p - b), face) >= 0 && Vector3.Dot(Vector3.Cross(a - c, p - c), face) >= 0;
    }

    static JVector J(Vector3 v) => new(v.X, v.Y, v.Z);

    Vector3 Place(float size) => new(Number(size), Number(size), Number(size));
    /// <summary>
    /// NextSingle is in [0, 1), so the result is in [-size, size): 0.25 with size 10 gives -5.
    /// </summary>
    float Number(float size) => (random.NextSingle() * 2 - 1) * size;

    /// <summary>
    /// Gives Jitter2 a single triangle as a convex shape, described by its farthest point in a
    /// direction.
    /// </summary>
    readonly struct Triangle(JVector a, JVector b, JVector c) : ISupportMappable
    {
        public void SupportMap(in JVector direction, out JVector result)
        {
            float toA = JVector.Dot(a, direction), toB = JVector.Dot(b, direction), toC = JVector.Dot(c, direction);
            // On a tie a later corner wins; any of the farthest points is a valid answer.
            result = toA > toB && toA > toC ? a : toB > toC ? b : c;
        }

        public void GetCenter(out JVector point) => point = (a + b + c) * (1f / 3);
    }
}
