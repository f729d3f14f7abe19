/*
 * Times two choices a camera makes: which boxes it sees, in order of depth, and which 64 lamps
 * shine brightest for it. Each measure places its things from a fixed seed, hands the engine's
 * culling parameters to our side and tests the same things against peerView on the other. Both
 * views use the same lens constants, but the peer looks towards smaller z, so everything it gets
 * is mirrored in z first.
 */
using VeltEngine;
using Box = Microsoft.Xna.Framework.BoundingBox;
using MonoFrustum = Microsoft.Xna.Framework.BoundingFrustum;
using MonoMatrix = Microsoft.Xna.Framework.Matrix;
using MonoVector = Microsoft.Xna.Framework.Vector3;

namespace Benchmarks;

/// <summary>What a camera sees among many things that stand all round it.</summary>
static class Rendering
{
    const int Boxes = 10_000, Lamps = 2000, Shining = 64, Rounds = 20;
    const float Reach = 300, FieldOfView = 60, Aspect = 16 / 9f, Near = 0.3f, Far = 1000;

    /// <summary>
    /// Must show the same view as MakeCamera, else the two sides do different work. This library
    /// wants the angle in radians, hence the conversion.
    /// </summary>
    static readonly MonoFrustum peerView = new(MonoMatrix.CreateLookAt(MonoVector.Zero, MonoVector.Forward, MonoVector.Up)
        * MonoMatrix.CreatePerspectiveFieldOfView(FieldOfView * MathF.PI / 180, Aspect, Near, Far));

    [Measure("render/cull")]
    public static Result Cull()
    {
        var camera = MakeCamera();
        var random = new Random(4);
        var boxes = new Bounds[Boxes];
        var peerBoxes = new Box[Boxes];
        for (var i = 0; i < Boxes; i++)
        {
            boxes[i] = new Bounds(Somewhere(random), Vector3.One * (1 + random.NextSingle() * 4));
            Vector3 low = boxes[i].Min, high = boxes[i].Max;
            // Mirroring swaps the ends of the z range: 2 to 5 becomes -5 to -2, so the new minimum
            // comes from high.
            peerBoxes[i] = new(new(low.X, low.Y, -high.Z), new(high.X, high.Y, -low.Z));
        }
        camera.TryGetCullingParameters(out var parameters);
        var order = new KeyOrder();
        var seen = new List<int>();
        var sorted = new List<(float Distance, int Box)>();
        var result = Result.Compare(() =>
        {
            for (var round = 0; round < Rounds; round++)
            {
                order.Clear();
                seen.Clear();
                var view = new Frustum(parameters);
                for (var i = 0; i < boxes.Length; i++)
                    if (view.Touches(boxes[i]))
                    {
                        // The bits of floats from zero up, read as unsigned integers, sort like
                        // the floats: 1 is 0x3F800000 and 2 is 0x40000000. A negative number has
                        // the top bit set and would come after all of them, so centres behind the
                        // camera count as 0.
                        order.Add(BitConverter.SingleToUInt32Bits(MathF.Max(boxes[i].Center.Z, 0)));
                        seen.Add(i);
                    }
                order.Sort();
            }
        }, () =>
        {
            for (var round = 0; round < Rounds; round++)
            {
                sorted.Clear();
                // The key is twice the depth of the centre, which sorts like the depth itself: a
                // mirrored range of -5 to -2 gives 7. Equal keys are ordered by index.
                for (var i = 0; i < peerBoxes.Length; i++)
                    if (peerView.Intersects(peerBoxes[i]))
                        sorted.Add((-(peerBoxes[i].Min.Z + peerBoxes[i].Max.Z), i));
                sorted.Sort();
            }
        }, Rounds);
        // Both lists hold the last round only. The two tests need not agree on each box, so a
        // difference of up to 99 of the 10,000 passes.
        return Math.Abs(seen.Count - sorted.Count) < Boxes / 100 ? result : throw new InvalidOperationException($"{seen.Count} boxes are seen, the peer sees {sorted.Count}.");
    }

    [Measure("render/lights")]
    public static Result Lights()
    {
        var camera = MakeCamera();
        var random = new Random(5);
        var lamps = new Light[Lamps];
        // By reference, so that the assignment fills the array element.
        foreach (ref var lamp in lamps.AsSpan())
        {
            lamp = new Scenode("lamp").AddComponent<Light>();
            lamp.Transform.Position = Somewhere(random);
            (lamp.Type, lamp.Range, lamp.Intensity) = (LightType.Point, 5 + random.NextSingle() * 10, random.NextSingle());
        }
        // The limit is set to what the peer keeps, and the other options stay as the camera gave
        // them.
        camera.TryGetCullingParameters(out var parameters);
        (parameters.MaxVisibleLights, parameters.Options) = (Shining, parameters.Options | CullingOptions.Lighting);
        var lights = new VisibleLights();
        var chosen = new List<VisibleLight>();
        var brightest = new PriorityQueue<Light, float>();
        return Result.Compare(() =>
        {
            for (var round = 0; round < Rounds; round++)
            {
                Move(lamps, round);
                lights.Collect(parameters, chosen);
            }
        }, () =>
        {
            for (var round = 0; round < Rounds; round++)
            {
                Move(lamps, round);
                brightest.Clear();
                foreach (var lamp in lamps)
                {
                    var at = Mirrored(lamp.Transform.Position);
                    if (!peerView.Intersects(new Microsoft.Xna.Framework.BoundingSphere(at, lamp.Range)))
                        continue;
                    // The peer's eye is at the origin, so the length of the position is the
                    // distance. The added 1 keeps the divisor from reaching zero.
                    var brightness = lamp.Intensity / (1 + at.LengthSquared());
                    // The queue gives out its lowest priority first. Once 64 lamps are in,
                    // EnqueueDequeue adds the new one and drops the dimmest, which may be the new
                    // one itself.
                    if (brightest.Count < Shining)
                        brightest.Enqueue(lamp, brightness);
                    else
                        brightest.EnqueueDequeue(lamp, brightness);
                }
            }
        }, Rounds);
    }

    /// <summary>
    /// Both sides call this in each round, so its cost is in both times. Steps of 0.5 forth and
    /// back cancel over the even number of rounds, so each run starts with the lamps where they
    /// were, apart from rounding.
    /// </summary>
    static void Move(Light[] lamps, int round)
    {
        var step = new Vector3(round % 2 == 0 ? 0.5f : -0.5f, 0, 0);
        foreach (var lamp in lamps)
            lamp.Transform.Position += step;
    }

    static Camera MakeCamera()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var camera = new Scenode("eye").AddComponent<Camera>();
        (camera.FieldOfView, camera.Near, camera.Far, camera.Aspect) = (FieldOfView, Near, Far, Aspect);
        return camera;
    }

    /// <summary>
    /// Up to 300 from the origin in x and z, but only up to 75 in y.
    /// </summary>
    static Vector3 Somewhere(Random random) => new((random.NextSingle() * 2 - 1) * Reach, (random.NextSingle() * 2 - 1) * Reach / 4, (random.NextSingle() * 2 - 1) * Reach);

    /// <summary>The peer looks towards smaller z.</summary>
    static MonoVector Mirrored(Vector3 v) => new(v.X, v.Y, -v.Z);
}
