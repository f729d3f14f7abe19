/*
 * Times casts and walking characters on hilly ground against Jitter2 with the same triangles.
 * Ground makes the mesh, and MakeGround gives it to a new default PhysxScene and to one static
 * Jitter2 body; Pairs uses it as well. CastAll puts the same casts to both. Walk moves controllers
 * and writes down where they were, and its peer sweeps from those places, so they are only filled
 * once our side has run.
 */
using Jitter2;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using Orvex.Utility;
using Orvex.ZAnim;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;

namespace Benchmarks;

/// <summary>On hilly ground with boxes, 200,000 triangles. The peer holds each as a shape of its own.</summary>
static class Physics
{
    /// <summary>How high the ground lies.</summary>
    public const float Above = 50;

    /// <summary>
    /// 300 * 300 cells give 180,000 triangles and 1667 boxes of 12 give 20,004.
    /// </summary>
    const int Cells = 300, Boxes = 1667, Casts = 10_000, Walkers = 100, Steps = 1000;
    const float Radius = 0.3f, Height = 1.7f;

    [Measure("physics/casts")]
    public static Result CastAll()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var (scene, tree) = MakeGround();
        var random = new Random(3);
        var ways = new QueryCastInfo[Casts];
        for (var i = 0; i < Casts; i++)
        {
            // Half of them down, half anywhere.
            var from = new Vector3(random.NextSingle() * Cells, Above + random.NextSingle() * 5, random.NextSingle() * Cells);
            // The odd casts lean downwards, since y lies between -0.7 and 0.3 before the length is
            // made 1. They may go 60 far, those straight down 10.
            var direction = i % 2 == 0 ? Vector3.Down : new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.7f, random.NextSingle() - 0.5f).Normalized;
            ways[i] = new() { Mask = -1, OriginPos = from, Dir = direction, MaxDistance = i % 2 == 0 ? 10 : 60 };
        }
        return Result.Compare(() =>
        {
            foreach (ref readonly var way in ways.AsSpan())
            {
                scene.Raycast(way, out _);
                // A capsule goes a tenth as far as the ray, 1 or 6, and the peer's sweep is
                // shortened likewise.
                scene.CapsuleCast(way with { MaxDistance = way.MaxDistance / 10 }, Radius, Height, ZPhysx.Easy.CapsuleCollider.IdentityY, out _);
            }
        }, () =>
        {
            foreach (ref readonly var way in ways.AsSpan())
            {
                JVector from = Vector(way.OriginPos), direction = Vector(way.Dir);
                tree.RayCast(from, direction, way.MaxDistance, null, null, out _, out _, out _);
                // Height includes the round ends, while the sweep wants half of the straight part:
                // 1.7 / 2 - 0.3 = 0.55.
                tree.SweepCastCapsule(Radius, Height / 2 - Radius, JQuaternion.Identity, from, direction, way.MaxDistance / 10, null, null, out _, out _, out _, out _, out _);
            }
        }, Casts);
    }

    /// <summary>The peer only asks what a walker asks at the same places: three times whether its body touches something and where it meets the ground, and twice for its feet.</summary>
    [Measure("physics/walk")]
    public static Result Walk()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var (_, tree) = MakeGround();
        var walkers = new ZCharController[Walkers];
        var places = new JVector[Walkers * Steps];
        for (var i = 0; i < Walkers; i++)
        {
            walkers[i] = new Scenode("walker") { Layer = ZLayerUtils.LAYER_CONTROLLER }.AddComponent<ZCharController>();
            (walkers[i].Radius, walkers[i].Height, walkers[i].SlopeLimit, walkers[i].IsInWalkMode) = (Radius, Height, 50, true);
        }
        return Result.Compare(() =>
        {
            for (var i = 0; i < Walkers; i++)
            {
                // Ten by ten places, 26 apart: walker 37 starts at x = 202, z = 98. They begin at
                // Above + 8, over the highest hill, and come down first. Setting the position here
                // lets each run start from the same places.
                walkers[i].Position = new(20 + i % 10 * 26, Above + 8, 20 + i / 10 * 26);
                for (var step = 0; step < Steps; step++)
                {
                    walkers[i].CheckForUpdate();
                    // The mode follows what CheckForUpdate has just found, and the move below
                    // falls by 0.2 only while there is no ground.
                    walkers[i].IsInWalkMode = walkers[i].IsGrounded;
                    // The direction turns by 0.005 in a step of 1/12, which makes a curve of about
                    // 16.7 radius where nothing is in the way. Adding i sends the walkers off in
                    // different directions.
                    var turn = step / 200f + i;
                    walkers[i].Move(new(MathF.Cos(turn) / 12, walkers[i].IsGrounded ? 0 : -0.2f, MathF.Sin(turn) / 12), true);
                    // Raised from the feet to the middle of the body, where the peer's capsule has
                    // its origin.
                    places[i * Steps + step] = Vector(walkers[i].Position + Vector3.Up * (Height / 2));
                }
            }
        }, () =>
        {
            var down = new JVector(0, -1, 0);
            foreach (ref readonly var place in places.AsSpan())
            {
                for (var i = 0; i < 3; i++)
                    tree.SweepCastCapsule(Radius, Height / 2 - Radius, JQuaternion.Identity, place, down, 0.1f, null, null, out _, out _, out _, out _, out _);
                // Back down from the middle to the center of the lower round end, 0.85 - 0.3 =
                // 0.55 below.
                var feet = new JVector(place.X, place.Y - Height / 2 + Radius, place.Z);
                for (var i = 0; i < 2; i++)
                    tree.SweepCastSphere(Radius, feet, down, 0.1f, null, null, out _, out _, out _, out _, out _);
            }
        }, Walkers * Steps, rounds: 3);
    }

    public static (ZPhysx.Easy.PhysxScene, Jitter2.Collision.DynamicTree) MakeGround()
    {
        var (vertices, triangles) = Ground();
        var scene = PhysxContext.CreateScene();
        // Must come before the static body is asked for, because that call names no scene and
        // takes the default one.
        PhysxContext.SetDefaultScene(scene);
        var layer = ZLayerUtils.LAYER_BLOCK;
        PhysxContext.GetOrCreateDefaultRigidStatic().AddTriangleMeshCollider(ZPhysx.TriangleMesh.Create(1, vertices, triangles, false)!, Vector3.One, default, Quaternion.Identity, layer, layer);
        var body = new World().CreateRigidBody();
        body.MotionType = Jitter2.Dynamics.MotionType.Static;
        // Preserve leaves the mass alone, so none is worked out from triangles, which have no
        // volume. A static body doesn't need it.
        body.AddShapes(TriangleShape.CreateAllShapes(Jitter2.Collision.Shapes.TriangleMesh.Create<Vector3>(vertices, triangles)), Jitter2.Dynamics.MassInertiaUpdateMode.Preserve);
        return (scene, body.World.DynamicTree);
    }

    static (Vector3[], int[]) Ground()
    {
        // A fixed seed, so that each call makes the same ground and results can be compared.
        var random = new Random(1);
        var vertices = new List<Vector3>();
        var triangles = new List<int>();
        // One more vertex than cells in each direction, 301 by 301, as the last cells need a far
        // edge.
        for (var z = 0; z <= Cells; z++)
            for (var x = 0; x <= Cells; x++)
                vertices.Add(new(x, Above + 2 * MathF.Sin(x * 0.1f) + 2 * MathF.Cos(z * 0.13f), z));
        for (var z = 0; z < Cells; z++)
            for (var x = 0; x < Cells; x++)
            {
                // The corner of the cell and the one above it in the next row: the first cell has
                // a = 0 and b = 301. Both triangles wind so that their normals point up.
                int a = z * (Cells + 1) + x, b = a + Cells + 1;
                triangles.AddRange([a, b, b + 1, a, b + 1, a + 1]);
            }
        for (var i = 0; i < Boxes; i++)
        {
            var middle = new Vector3(random.NextSingle() * Cells, Above + random.NextSingle() * 3, random.NextSingle() * Cells);
            var first = vertices.Count;
            // The three bits of the number choose the side on x, y and z. Corner 5 is binary 101
            // and lies at +0.5, -0.5, +0.5 from the middle.
            for (var corner = 0; corner < 8; corner++)
                vertices.Add(middle + new Vector3((corner & 1) - 0.5f, (corner >> 1 & 1) - 0.5f, (corner >> 2) - 0.5f));
            // Six faces, each cut in two along a to c and wound so that its normal points out of
            // the box. Changing the order of a face would turn it inside out.
            foreach (var (a, b, c, d) in new[] { (0, 2, 3, 1), (4, 5, 7, 6), (0, 1, 5, 4), (2, 6, 7, 3), (0, 4, 6, 2), (1, 3, 7, 5) })
                triangles.AddRange([first + a, first + b, first + c, first + a, first + c, first + d]);
        }
        return ([.. vertices], [.. triangles]);
    }

    static JVector Vector(Vector3 v) => new(v.X, v.Y, v.Z);
}
