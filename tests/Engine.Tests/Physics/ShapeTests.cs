/*
 * Casts rays, spheres, capsules and boxes at single colliders and compares the hits with values
 * worked out by hand. Make builds the collider a table row names inside a TestWorld that lives for
 * one pass, Way describes the cast, and the native query fills the hit to be checked. The last
 * test lays its own floor, to look at sweeps that begin in contact.
 */
using ZPhysx;
using static VeltEngine.Physics.PhysicsLibrary;

namespace VeltEngine.Tests.Physics;

public unsafe class ShapeTests
{
    /// <summary>
    /// A capsule lies along x until it is rotated, so a quarter turn about z stands it along y.
    /// Heights include both caps: a ray from y = 5 goes 3 down to the top of the capsule of height
    /// 4, at y = 2.
    /// </summary>
    static readonly Quaternion Upright = Quaternion.Euler(0, 0, 90);

    /// <summary>
    /// Box sizes are half sizes. The hull's points form the same cube as the box, and its scale
    /// moves the sides to x = -2 and 2.
    /// </summary>
    static ColliderId Make(TestWorld world, string shape, Vector3 at) => shape switch
    {
        "box" => world.Box(at, new(1, 1, 1)),
        "turned box" => world.Box(at, new(1, 1, 1), Quaternion.Euler(0, 45, 0)),
        "sphere" => world.Sphere(at, 1),
        "capsule" => world.Capsule(at, Upright, 0.5f, 4),
        "hull" => world.Convex([new(-1, -1, -1), new(1, -1, -1), new(-1, 1, -1), new(1, 1, -1), new(-1, -1, 1), new(1, -1, 1), new(-1, 1, 1), new(1, 1, 1)], at, new(2, 1, 1)),
        _ => throw new ArgumentException(shape),
    };

    /// <summary>
    /// Distance -1 marks a cast that must miss; its normal is not looked at. The sphere at x = 1.3
    /// passes 0.3 beside the box edge, so with radius 0.5 its centre stops 0.4 above it, at y =
    /// 1.4: distance 3.6, normal (0.3, 0.4) / 0.5.
    /// </summary>
    public static TheoryData<string, string, Vector3, Vector3, float, Vector3> Casts => new()
    {
        // shape, cast, from (relative to it), direction, distance, normal
        { "box", "ray", new(0.2f, 5, 0.3f), Vector3.Down, 4, Vector3.Up },
        { "box", "ray", new(-5, 0.9f, 0), Vector3.Right, 4, Vector3.Left },
        { "box", "ray", new(-5, 1.1f, 0), Vector3.Right, -1, default },
        { "box", "ray", new(0, 5, 0), Vector3.Up, -1, default },
        { "box", "sphere", new(0.2f, 5, 0.3f), Vector3.Down, 3.5f, Vector3.Up },
        { "box", "sphere", new(1.3f, 5, 0), Vector3.Down, 3.6f, new(0.6f, 0.8f, 0) },
        { "box", "capsule", new(-5, 0, 0), Vector3.Right, 3.5f, Vector3.Left },
        { "box", "capsule", new(0.9f, 5, 0.9f), Vector3.Down, 3, Vector3.Up },
        { "box", "box", new(0, 5, 0), Vector3.Down, 3.5f, Vector3.Up },
        { "turned box", "ray", new(-5, 0, 0.1f), Vector3.Right, 5 - 1.4142135f + 0.1f, new(-0.7071068f, 0, 0.7071068f) },
        { "turned box", "sphere", new(-5, 0, 0), Vector3.Right, 4.5f - 1.4142135f, Vector3.Left },
        { "sphere", "ray", new(0.6f, 5, 0), Vector3.Down, 4.2f, new(0.6f, 0.8f, 0) },
        { "sphere", "sphere", new(0, 0, -5), Vector3.Forward, 3.5f, Vector3.Back },
        { "capsule", "ray", new(5, 1, 0), Vector3.Left, 4.5f, Vector3.Right },
        { "capsule", "ray", new(0, 5, 0), Vector3.Down, 3, Vector3.Up },
        { "capsule", "capsule", new(5, 0.5f, 0), Vector3.Left, 4, Vector3.Right },
        { "hull", "ray", new(-5, 0.5f, 0.5f), Vector3.Right, 3, Vector3.Left },
        { "hull", "sphere", new(1.9f, 5, 0), Vector3.Down, 3.5f, Vector3.Up },
    };

    [Theory]
    [MemberData(nameof(Casts))]
    public void Casts_stop_where_shapes_meet(string shape, string cast, Vector3 from, Vector3 direction, float distance, Vector3 normal)
    {
        // Far out floats are coarse, and walking must be as exact there.
        foreach (var at in new Vector3[] { default, new(3000, 200, -2500) })
        {
            using var world = new TestWorld();
            var collider = Make(world, shape, at);
            var way = TestWorld.Way(at + from, direction, 10);
            RaycastHit hit;
            var found = cast switch
            {
                "ray" => scene_raycast(world.Scene, way, out hit),
                "sphere" => scene_spherecast(world.Scene, way, 0.5f, out hit),
                "capsule" => scene_capsulecast(world.Scene, way, Upright, 0.5f, 2, out hit),
                _ => scene_boxcast(world.Scene, way, new(0.5f, 0.5f, 0.5f), Quaternion.Identity, out hit),
            };
            Assert.Equal(distance >= 0, found);
            if (!found)
                continue;
            // Floats near 3000 lie about 0.00024 apart, so the tolerance there has to span a
            // couple of such steps.
            var grain = at == default ? 1e-4f : 5e-4f;
            Assert.Equal(collider.PoolId, hit.ColliderId);
            Assert.InRange(hit.Distance, distance - grain, distance + grain);
            Assert.InRange((hit.Normal - normal).Length, 0, 2e-3f);
            if (cast == "ray")
                Assert.InRange((way.OriginPos + direction * hit.Distance - hit.Point).Length, 0, 1e-3f);
        }
    }

    /// <summary>
    /// At x = 1.3 the capsule's side is at 0.8, which is 0.2 inside the box face at 1. In the third
    /// row the bounds overlap, but the lower cap's centre is 0.3 beside and 0.41 above the edge,
    /// 0.508 away and just clear. Where the capsule axes coincide, sideways directions are equally
    /// short, so that row gives a depth but no direction.
    /// </summary>
    public static TheoryData<string, Vector3, Vector3, float> Overlaps => new()
    {
        // shape, centre of an upright capsule of radius 0.5 and height 2, way out, depth
        { "box", new(1.3f, 0, 0), Vector3.Right, 0.2f },
        { "box", new(0.2f, 1.8f, 0), Vector3.Up, 0.2f },
        { "box", new(1.3f, 1.91f, 0), default, 0 },
        { "box", new(0.9f, 0, 0.1f), Vector3.Right, 0.6f },
        { "sphere", new(1.2f, 0.3f, 0), Vector3.Right, 0.3f },
        { "capsule", new(0, 0, 0.8f), Vector3.Forward, 0.2f },
        { "capsule", new(0, 0.2f, 0), default, 1 },
        { "hull", new(2.3f, 0, 0), Vector3.Right, 0.2f },
    };

    [Theory]
    [MemberData(nameof(Overlaps))]
    public void Overlaps_tell_the_shortest_way_out(string shape, Vector3 at, Vector3 wayOut, float depth)
    {
        using var world = new TestWorld();
        var collider = Make(world, shape, default);
        Assert.Equal(depth > 0, compute_penetration_capsule(at, Upright, 0.5f, 2, collider, out var found, out var deep));
        Assert.Equal(depth > 0, scene_ovlapcapsule(world.Scene, at, Upright, 0.5f, 2, -1, 0));
        if (depth == 0)
            return;
        Assert.InRange(deep, depth - 1e-3f, depth + 1e-3f);
        if (wayOut != default)
            Assert.InRange((found - wayOut).Length, 0, 5e-3f);
        // Moving out by the answer and a little more must end the contact. This also tests the
        // direction in the row that names none.
        Assert.False(compute_penetration_capsule(at + found * (deep + 1e-3f), Upright, 0.5f, 2, collider, out _, out _));
    }

    [Theory]
    [InlineData("box")]
    [InlineData("mesh")]
    public void Who_begins_inside_may_leave_but_not_go_deeper(string kind)
    {
        using var world = new TestWorld();
        if (kind == "box")
            world.Box(new(0, -1, 0), new(5, 1, 5));
        else
            world.Mesh([new(-5, 0, -5), new(-5, 0, 5), new(5, 0, 5), new(5, 0, -5)], [0, 1, 2, 0, 2, 3]);
        // The surface is at y = 0 for both kinds, so a sphere of radius 0.5 begins 0.1 deep.
        var from = new Vector3(0.3f, 0.4f, 0.1f);
        RaycastHit* hits = stackalloc RaycastHit[2];
        foreach (var (direction, stops) in new[] { (Vector3.Up, false), (Vector3.Right, false), (new Vector3(0.6f, 0.8f), false), (Vector3.Down, true), (new Vector3(0.6f, -0.8f), true) })
        {
            Assert.Equal(stops, scene_spherecast(world.Scene, TestWorld.Way(from, direction, 3), 0.5f, out var hit));
            if (stops)
                Assert.Equal((0, Vector3.Up), (hit.Distance, hit.Normal));
            // This query reports the contact for the leaving directions too. The sphere cuts the
            // floor in a circle of radius 0.3 and starts 0.14 from the diagonal between the mesh
            // triangles, so it touches both and must still count as one hit.
            Assert.Equal(1, scene_spherecastall(world.Scene, TestWorld.Way(from, direction, 3), 0.5f, hits, 2));
        }
    }
}
