/*
 * Measures what playing timelines costs per frame, with many effects that are all active and with
 * many directors whose clips mostly lie in the future. Both build their scene through Play, step
 * the engine twice so that setting up stays out of the measure, and then time Run against a
 * hand-written loop. Run drives the directors alone, without the rest of an engine step.
 */
using QJX.TimeLine;
using SharpGLTF.Animations;
using VeltEngine;
using VeltEngine.Timeline;
using Vec3 = System.Numerics.Vector3;

namespace Benchmarks;

static class Timelines
{
    const int Effects = 500, Directors = 2000, Clips = 8, Frames = 20;

    /// <summary>Effects that dissolve, change their colour and let two textures flow. The peer only reads as many curves.</summary>
    [Measure("timeline/effects")]
    public static Result Flow()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        // Rises from 0 to 1 within 10 seconds, the same span over which the peer's samplers run.
        var curve = KeyframeCurve.Linear(0, 0, 10, 1);
        var track = new QJXEffect_Universal_RenderTrack
        {
            Clips = { new() { Duration = 1e6, Asset = new QJXEffect_Universal_RenderAllChanleTimeAsset { universalParms = new()
            {
                useDisslution = true, animationCurve = curve, useGradient = true, gradientRangeTime = 10, useMainTexOffset = true, mainTexOffsetSpeed = new(1, 0), useVertexTexOffset = true, vertexOffsetSpeed = new(0, 1),
            } } } },
        };
        var material = new Material(Shader.Find("Velt/Unlit")!);
        // The renderers share one material, so what differs between them is kept in their property
        // blocks, where the check at the end looks for it.
        var renderers = new Renderer[Effects];
        for (var i = 0; i < Effects; i++)
        {
            var effect = new Scenode("effect");
            renderers[i] = effect.AddComponent<MeshRenderer>();
            renderers[i].SharedMaterials = [material];
            // The binding is set after Play, on the director that Play returns, because the track
            // is shared and each director needs its own renderer.
            Play(effect, track).SetBinding(track, renderers[i]);
        }
        EngineHost.Step(1 / 60f);
        EngineHost.Step(1 / 60f);
        foreach (var renderer in renderers)
            renderer.MarkSeen();

        // Each key holds an incoming tangent, a value and an outgoing tangent, going from zero at
        // 0 to one at 10 seconds. Four samplers stand for the dissolving, the colour and the two
        // offsets.
        var samplers = Enumerable.Range(0, 4).Select(_ => new (float, (Vec3, Vec3, Vec3))[] { (0, (default, Vec3.Zero, Vec3.One)), (10, (Vec3.One, Vec3.One, default)) }.CreateSampler()).ToArray();
        var (time, sum) = (0f, Vec3.Zero);
        var result = Result.Compare(Run, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                time += 1 / 60f;
                // Reads 500 * 4 = 2000 points a frame. The remainder by 10 keeps the time within
                // the keys.
                for (var i = 0; i < Effects; i++)
                    foreach (var sampler in samplers)
                        sum += sampler.GetPoint(time % 10);
            }
        }, Frames * Effects);
        // A result counts only if the first effect's value has really moved past 0.5; otherwise
        // this throws. Reading the sum keeps the peer's work in use.
        var values = new MaterialPropertyBlock();
        renderers[0].GetPropertyBlock(values);
        return float.IsFinite(sum.X) && values.GetFloat(Shader.PropertyId("_DissolveValue")) > 0.5f ? result : throw new InvalidOperationException("nothing flows");
    }

    /// <summary>Timelines most of whose clips wait for their time.</summary>
    [Measure("timeline/directors")]
    public static Result Wait()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var track = new PlainTrack();
        // The first two clips run from the start and the other six begin after a million seconds,
        // clip 5 at 1,000,005. So two of eight are active throughout the measure.
        for (var i = 0; i < Clips; i++)
            track.Clips.Add(new() { Asset = new Counter(), Start = i < 2 ? 0 : 1e6 + i, Duration = 1e6 });
        for (var i = 0; i < Directors; i++)
            Play(new Scenode("show"), track);
        EngineHost.Step(1 / 60f);
        EngineHost.Step(1 / 60f);
        // The peer's flat list has 2000 * 8 = 16,000 entries. The remainder gives each run of
        // eight the times of the track's clips, and each entry has a behaviour of its own.
        var clips = Enumerable.Range(0, Directors * Clips).Select(i => (track.Clips[i % Clips].Start, track.Clips[i % Clips].End, Behaviour: (PlayableBehaviour)new Count())).ToArray();
        var now = 0.0;
        return Result.Compare(Run, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                now += 1 / 60f;
                // Looks at each of the 16,000 clips in every frame, and calls the two methods only
                // for the 4,000 whose span holds the current time, end excluded.
                foreach (var (start, end, behaviour) in clips)
                    if (now >= start && now < end)
                    {
                        behaviour.PrepareFrame(default, new() { DeltaTime = 1 / 60f, Weight = 1 });
                        behaviour.ProcessFrame(default, new() { DeltaTime = 1 / 60f, Weight = 1 }, null);
                    }
            }
        }, Frames * Directors);
    }

    static void Run()
    {
        for (var frame = 0; frame < Frames; frame++)
            TimelineDirector.RunAll();
    }

    /// <summary>
    /// Gives each director its own asset but the caller's track, so clips are shared while
    /// playables are not.
    /// </summary>
    static TimelineDirector Play(Scenode owner, TrackAsset track)
    {
        var director = owner.AddComponent<TimelineDirector>();
        director.Asset = new TimelineAsset { Tracks = { track } };
        director.Play();
        return director;
    }

    sealed class PlainTrack : TrackAsset;

    sealed class Counter : PlayableAsset
    {
        /// <summary>
        /// A new behaviour for each playable, since directors share this asset and would otherwise
        /// add to the same sum.
        /// </summary>
        public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => ScriptPlayable.Create(g, new Count());
    }

    /// <summary>
    /// Does as little as possible while still changing a field, so the time measured is mostly that
    /// of reaching it.
    /// </summary>
    sealed class Count : PlayableBehaviour
    {
        float passed;

        public override void PrepareFrame(Playable p, FrameInfo f) => passed += f.DeltaTime;
        public override void ProcessFrame(Playable p, FrameInfo f, object? playerData) => passed += f.Weight;
    }
}
