/*
 * Times the engine's particles against a hand-written loop over as many: 100 systems of 100, for
 * 10 frames. Move starts the engine headless, gives each system one burst, steps twice and checks
 * the number of quads before anything is timed. Both sides then advance their particles, take a
 * fresh view of the camera and write four corners for each particle into a buffer that the next
 * system overwrites. Neither side is reset between runs, so the particles drift on and age.
 */
using VeltEngine;

namespace Benchmarks;

static class Particles
{
    const int Systems = 100, Each = 100, Frames = 10;

    /// <summary>
    /// A value type, so that the particles of a system lie side by side in one array and can be
    /// changed there through a ref. Depth holds nothing lasting: it is written anew in each frame
    /// before the sort.
    /// </summary>
    struct Plain
    {
        public Vector3 Place, Motion;
        public float Age, Size, Depth;
    }

    /// <summary>Particles move, are sorted from back to front, and their corners are written for a camera.</summary>
    [Measure("effects/particles")]
    public static Result Move()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var camera = new Scenode("camera").AddComponent<Camera>();
        var renderers = new ParticleRenderer[Systems];
        for (var i = 0; i < Systems; i++)
        {
            var node = new Scenode("source");
            // The lifetime of 1e9 seconds outlasts the measurement, so the number of particles
            // stays the same, and the tiny speeds keep them near their source.
            var system = node.AddComponent<ParticleSystem>();
            (system.Duration, system.StartLifetime, system.StartSpeed, system.Bursts) = (1, 1e9f, new MinMax(0.001f, 0.002f), [new ParticleBurst { Count = Each }]);
            renderers[i] = node.AddComponent<ParticleRenderer>();
        }
        EngineHost.Step(1 / 60f);
        EngineHost.Step(1 / 60f);
        // 100 * 4 = 400 corners are room for one system, not for all of them.
        var (corners, plain, plainCorners) = (new EffectVertex[Each * 4], new Plain[Systems][], new EffectVertex[Each * 4]);
        var random = new Random(1);
        for (var i = 0; i < Systems; i++)
            plain[i] = [.. Enumerable.Range(0, Each).Select(_ => new Plain { Place = new(random.NextSingle(), random.NextSingle(), random.NextSingle()), Motion = new(0.001f, 0.001f, 0), Size = 1 })];
        var colors = Enumerable.Range(0, 256).Select(i => new Color32((byte)i, 255, 255, 255)).ToArray();
        var reach = default(Bounds);
        // The arguments are compared the other way round, so greater depths come first: 2 and 5
        // are sorted to 5, 2, which is back to front.
        var nearest = Comparer<Plain>.Create(static (a, b) => b.Depth.CompareTo(a.Depth));
        // With fewer or more than 100 * 100 = 10,000 quads the two sides would do different
        // amounts of work and the ratio would mean nothing.
        if (renderers.Sum(renderer => renderer.QuadCount) != Systems * Each)
            throw new InvalidOperationException("there are other particles than meant");
        return Result.Compare(
            () =>
            {
                for (var frame = 0; frame < Frames; frame++)
                {
                    // Takes no system and so stands outside the loop over the renderers, once in a
                    // frame.
                    ParticleSystem.AdvanceAll();
                    var view = new EffectView(camera);
                    foreach (var renderer in renderers)
                        renderer.Write(view, corners);
                }
            },
            () =>
            {
                for (var frame = 0; frame < Frames; frame++)
                {
                    var view = new EffectView(camera);
                    foreach (var particles in plain)
                    {
                        // The bounds start at a particle and not at zero, or they would always
                        // reach to the origin. This needs at least one particle in the array.
                        var (min, max) = (particles[0].Place, particles[0].Place);
                        foreach (ref var particle in particles.AsSpan())
                        {
                            particle.Place += particle.Motion * (1 / 60f);
                            particle.Age += 1 / 60f;
                            (min, max) = (Vector3.Min(min, particle.Place), Vector3.Max(max, particle.Place));
                            // The distance along the view's direction, taken after the move and
                            // before the sort that relies on it.
                            particle.Depth = Vector3.Dot(particle.Place - view.Position, view.Forward);
                        }
                        reach = new Bounds((min + max) / 2, max - min);
                        Array.Sort(particles, nearest);
                        for (var i = 0; i < particles.Length; i++)
                        {
                            // The share of the lifetime that has passed picks one of 256 colors.
                            // Min holds the share at 1, so the index ends at 255; after a few
                            // seconds of age it is still 0.
                            var color = colors[(int)(Math.Min(particles[i].Age / 1e9f, 1) * 255)];
                            // Half the size to each side of the middle. The corners then go round
                            // from lower left over upper left and upper right to lower right, and
                            // the Uv values follow them.
                            var (x, y) = (view.Right * (particles[i].Size / 2), view.Up * (particles[i].Size / 2));
                            plainCorners[i * 4] = new() { Position = particles[i].Place - x - y, Color = color, Uv = new(0, 0) };
                            plainCorners[i * 4 + 1] = new() { Position = particles[i].Place - x + y, Color = color, Uv = new(0, 1) };
                            plainCorners[i * 4 + 2] = new() { Position = particles[i].Place + x + y, Color = color, Uv = new(1, 1) };
                            plainCorners[i * 4 + 3] = new() { Position = particles[i].Place + x - y, Color = color, Uv = new(1, 0) };
                        }
                    }
                }
            },
            Frames);
    }
}
