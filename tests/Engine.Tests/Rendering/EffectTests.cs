/*
 * Tests how particle effects advance in time, and how they are sorted and filtered among other
 * transparent things. The headless tests start the engine host, move time by hand with
 * EngineHost.Step or Simulate, and stop the host at the end, so counts and places can be worked
 * out beforehand. The picture test runs through GpuThread.Run, which starts and stops the host
 * around it. Glass and Smoke build the transparent things for the drawing tests; Smoke takes its
 * material from Tinted, which keeps one for the whole class.
 */
using VeltEngine;

namespace Engine.Tests;

public class EffectTests
{
    /// <summary>
    /// The source moves 6 units a second, which is 0.2 a frame at rate 30 but 0.025 at rate 240.
    /// Particles must therefore be born at the place the source had at their own moment of birth,
    /// not where it stands at the end of the frame.
    /// </summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(240)]
    public void A_moving_source_leaves_the_same_particles_at_any_frame_rate(int rate)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var system = new Scenode("source").AddComponent<ParticleSystem>();
        (system.Looping, system.Duration, system.Rate, system.WorldSpace) = (true, 0.5f, 20, true);
        (system.StartLifetime, system.Bursts) = (2, [new ParticleBurst { Time = 0.25f, Count = 3 }]);
        // A point adds no offset of its own, so a particle's place tells where the source was.
        system.Shape.Kind = EmitterKind.Point;
        // Ends one frame short of a full second, or the particle due at 1 s would be a 21st. The
        // lifetime of 2 s outlasts the run, so none has died when they are counted.
        for (var frame = 1; frame < rate; frame++)
        {
            system.Transform.Position = new Vector3(6f * frame / rate, 0, 0);
            EngineHost.Step(1f / rate);
        }

        // One each 1/20 s, and three in the middle of both rounds.
        Assert.Equal(26, system.ParticleCount);
        // Sorted by x, because bursts and steady emission overlap and the order in storage does
        // not matter here.
        var places = system.Particles.ToArray().Select(particle => particle.Place[0]).Order().ToArray();
        // Steady ones are 6 / 20 = 0.3 apart, from 0 to 5.7. The bursts come at 0.25 s of each 0.5
        // s round, that is at 0.25 s and 0.75 s, where the source is at 1.5 and 4.5.
        var expected = Enumerable.Range(0, 20).Select(i => i * 0.3f).Concat([1.5f, 1.5f, 1.5f, 4.5f, 4.5f, 4.5f]).Order().ToArray();
        for (var i = 0; i < places.Length; i++)
            Assert.Equal(expected[i], places[i], 0.01f);
        EngineHost.Stop();
    }

    /// <summary>
    /// Simulate has to start over from the beginning with the same random choices, whatever the
    /// system did before. The test brings it into another state between two equal calls and
    /// compares the results.
    /// </summary>
    [Fact]
    public void A_sought_moment_always_looks_the_same()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var system = new Scenode("sparks").AddComponent<ParticleSystem>();
        (system.Rate, system.StartSpeed, system.StartLifetime, system.Gravity, system.Drag) = (100, new MinMax(1, 5), new MinMax(0.2f, 1), 1, 0.5f);
        system.Simulate(0.7f);
        // A copy, since the steps below move the system's own particles on.
        var first = system.Particles.ToArray();
        for (var i = 0; i < 20; i++)
            EngineHost.Step(0.01f);
        // Clearing and playing afresh, then one coarser step, leaves a history unlike the one
        // before the first Simulate.
        system.Stop(clear: true);
        system.Play();
        EngineHost.Step(0.1f);
        system.Simulate(0.7f);

        // In 0.7 s at 100 a second about 70 are born, which is the upper bound. Those of the last
        // 0.2 s, about 20, cannot have died yet, as the shortest lifetime is 0.2 s.
        Assert.InRange(first.Length, 20, 70);
        Assert.Equal(first.Select(particle => (particle.Place, particle.Size)), system.Particles.ToArray().Select(particle => (particle.Place, particle.Size)));
        EngineHost.Stop();
    }

    [Fact]
    public void What_has_played_to_its_end_rests_and_a_paused_one_stands_still()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var system = new Scenode("puff").AddComponent<ParticleSystem>();
        (system.Duration, system.StartLifetime, system.Bursts) = (0.2f, 0.5f, [new ParticleBurst { Count = 8 }]);
        EngineHost.Step(0.1f);
        // The pause then lasts 0.6 s, longer than the lifetime of 0.5 s. All 8 would be gone if
        // time went on for them. A paused system still counts as playing.
        system.Pause();
        EngineHost.Step(0.3f);
        EngineHost.Step(0.3f);
        Assert.Equal((8, true, true), (system.ParticleCount, system.IsPlaying, system.IsPaused));
        // Play after Pause goes on from where it stood. Six more steps bring the age to about 0.7
        // s, past both the duration of 0.2 s and the lifetime, so the system comes to rest by
        // itself.
        system.Play();
        for (var i = 0; i < 6; i++)
            EngineHost.Step(0.1f);
        Assert.Equal((0, false), (system.ParticleCount, system.IsPlaying));
        // Play after the end begins anew, so the burst at time 0 comes again.
        system.Play();
        EngineHost.Step(0.1f);
        Assert.Equal(8, system.ParticleCount);
        // Switching the node off removes living particles at once, with no step between.
        system.Scenode.SetActive(false);
        Assert.Equal((0, false), (system.ParticleCount, system.IsPlaying));
        EngineHost.Stop();
    }

    [Fact]
    public void Effects_lie_between_other_things_that_one_can_see_through() => GpuThread.Run(() =>
    {
        var camera = new Scenode("eye").AddComponent<Camera>();
        (camera.Orthographic, camera.OrthoSize, camera.Near, camera.Far) = (true, 4, 0.1f, 20);
        // Whoever is drawn last is seen: green glass stands before the smoke, a beam before both, each higher up than what it covers.
        Glass(4, 1, "0, 1, 0, 1");
        // The farther smoke covers heights -2.5 to 0.5, the nearer one -2 to 1. They overlap at
        // -1, while at -2.2 there is just the red one.
        Smoke(5, -1, new Color(1, 0, 0));
        Smoke(4.5f, -0.5f, new Color(0, 0, 1));
        var beam = new Scenode("beam").AddComponent<LineRenderer>();
        beam.SharedMaterials = [Tinted()];
        beam.PositionCount = 2;
        beam.SetPositions([new Vector3(-4, 2, 3), new Vector3(4, 2, 3)]);
        (beam.StartWidth, beam.EndWidth) = (1, 1);
        // The burst is emitted in a step, so without this one there would be no smoke to draw.
        EngineHost.Step(0.01f);

        Assert.True(camera.TryGetCullingParameters(out var parameters));
        var seen = new RenderContext().Cull(ref parameters);
        var target = Drawn.Target(64, 64);
        Drawn.Into(target, list =>
        {
            list.SetViewProjection(camera.WorldToCamera, camera.Projection);
            // Both tags go into one DrawRenderers call, so glass, smoke and beam are sorted
            // together from far to near. A call for each tag would draw one kind wholly over the
            // other.
            var drawing = new DrawingSettings(ShaderTag.Unlit, new SortingSettings(camera) { Flags = SortFlags.CommonTransparent });
            drawing.SetTag(1, new ShaderTag("Smoke"));
            list.DrawRenderers(seen, drawing, new FilteringSettings());
        });
        var pixels = Drawn.Pixels(target);

        // Nothing here writes depth, so the colours show the order alone: red at 5, blue at 4.5,
        // green at 4, white at 3. The glass was made first and must still come third.
        Assert.Equal(new Color32(255, 255, 255, 255), At(2));
        Assert.Equal(new Color32(0, 255, 0, 255), At(1));
        Assert.Equal(new Color32(0, 0, 255, 255), At(-1));
        Assert.Equal(new Color32(255, 0, 0, 255), At(-2.2f));
        Assert.Equal(Color.Black, (Color)At(3.5f));

        // The view spans heights -4 to 4 on 64 rows, 8 rows a unit, and column 32 is the middle.
        // At(2) reads row (2 + 4) * 8 = 48.
        Color32 At(float height) => pixels[(int)((height + 4) * 8) * 64 + 32];
    });

    [Fact]
    public void A_tag_can_be_drawn_on_all_layers()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var camera = new Scenode("eye").AddComponent<Camera>();
        (camera.Orthographic, camera.OrthoSize, camera.Far) = (true, 4, 20);
        Glass(4, 0, "1").Scenode.Layer = 3;
        Smoke(5, 0, new Color(1, 0, 0)).Scenode.Layer = 3;
        Glass(6, 0, "1");
        EngineHost.Step(0.01f);
        Assert.True(camera.TryGetCullingParameters(out var parameters));
        var seen = new RenderContext().Cull(ref parameters);
        var drawing = new DrawingSettings(ShaderTag.Unlit, new SortingSettings(camera) { Flags = SortFlags.CommonTransparent });
        drawing.SetTag(1, new ShaderTag("Smoke"));
        // A mask of 1 lets through layer 0 alone, so of the three just the glass at depth 6
        // remains.
        var filter = new FilteringSettings { LayerMask = 1 };

        Assert.Equal("glass[0] Fill", DrawQueue.Describe(seen, drawing, filter));
        // Frees this tag from the mask. The smoke on layer 3 now joins, nearer and so after the
        // glass, while the glass on layer 3 stays out because its pass has another tag.
        filter.TagOnAllLayers = new ShaderTag("Smoke");
        Assert.Equal("glass[0] Fill\nsmoke[0] Tint", DrawQueue.Describe(seen, drawing, filter));
        EngineHost.Stop();
    }

    static MeshRenderer Glass(float depth, float height, string color)
    {
        var node = new Scenode("glass", typeof(MeshFilter), typeof(MeshRenderer));
        node.Transform.Position = new Vector3(0, height, depth);
        var mesh = Drawn.Quad();
        mesh.RecalculateBounds();
        node.GetComponent<MeshFilter>()!.SharedMesh = mesh;
        var renderer = node.GetComponent<MeshRenderer>()!;
        // Without depth writes a nearer glass drawn too early would be painted over, which makes a
        // wrong order visible.
        renderer.SharedMaterials = [Drawn.Fill(color, "queue Transparent", "zwrite off")];
        return renderer;
    }

    /// <summary>
    /// Builds a system whose single burst at time 0 gives one particle of size 3 at the node's
    /// place. It is there after the next EngineHost.Step.
    /// </summary>
    static ParticleRenderer Smoke(float depth, float height, Color color)
    {
        var node = new Scenode("smoke", typeof(ParticleSystem), typeof(ParticleRenderer));
        node.Transform.Position = new Vector3(0, height, depth);
        var system = node.GetComponent<ParticleSystem>()!;
        (system.Bursts, system.StartSize, system.Color, system.Shape.Kind) = ([new ParticleBurst { Count = 1 }], 3, color, EmitterKind.Point);
        var renderer = node.GetComponent<ParticleRenderer>()!;
        renderer.SharedMaterials = [Tinted()];
        return renderer;
    }

    static Material? tinted;

    /// <summary>
    /// Made at the first call and shared afterwards, so the shader is added once. It passes on the
    /// vertex colour, which carries the particle's or the line's own colour, and its tag is one
    /// that DrawingSettings must ask for by name.
    /// </summary>
    static Material Tinted() => tinted ??= new Material(ShaderLibrary.Add("Test/Tinted", """
        shader "Test/Tinted" queue Transparent
        include "velt/core.glsl"
        pass "Tint" tag "Smoke" {
          state { cull Off zwrite off }
          vertex { out vec4 tint; void main() { tint = velt_Color; gl_Position = velt_ObjectToClip(velt_Position); } }
          fragment { in vec4 tint; layout(location = 0) out vec4 color; void main() { color = tint; } }
        }
        """));
}
