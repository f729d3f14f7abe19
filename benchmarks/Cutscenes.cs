/*
 * Measures timelines in play: Light has overlapping clips blend the settings of a land, Frame has
 * twenty actors driven by animation tracks. Both start a headless engine, bind and play a
 * director, and step the engine twice before any timing. Our actions then call the static RunAll
 * methods directly instead of stepping whole frames. The peers do arithmetic or curve reads of
 * similar number, and their last value must be finite for the result to count.
 */
using Cutscene;
using Halvor.Rendering;
using SharpGLTF.Animations;
using SharpGLTF.Schema2;
using VeltContent.Sources;
using VeltEngine;
using VeltEngine.Timeline;
using Quat = System.Numerics.Quaternion;
using Vec3 = System.Numerics.Vector3;

namespace Benchmarks;

static class Cutscenes
{
    const int Actors = 20, Frames = 20, LightFrames = 2000;

    /// <summary>Two clips that overlap have the light of the land, one minute in. The peer blends as many values.</summary>
    [Measure("cutscene/light")]
    public static Result Light()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var land = new Scenode("land");
        // The object stays off while it is put together, so that all three components are there
        // when it is switched on.
        land.SetActive(false);
        land.AddComponent<FarshoreEnvMgr>();
        land.AddComponent<FarshoreEnvWeatherCom>();
        land.AddComponent<FarshoreEnvInterface>();
        land.SetActive(true);
        // Both clips cover second 60, where the director is set. The first has by then used up its
        // 60 seconds of easing in, the second 30 of them, so there is a real blend to work out.
        var track = new MainLightTrack { Clips = { Shining(0, 90), Shining(30, 60) } };
        var director = new Scenode("cutscene").AddComponent<TimelineDirector>();
        director.Asset = new TimelineAsset { Tracks = { track } };
        director.Play();
        director.Time = 60;
        EngineHost.Step(0.001f);
        EngineHost.Step(0.001f);

        // Counts the single numbers behind the blendable fields, as the peer needs one float for
        // each. A float, a Vector3 and a field of any other type make 1 + 3 + 4 = 8.
        var fields = FieldMap.Blendable(typeof(FarshoreEnvRecordConfig)).Sum(name => typeof(FarshoreEnvRecordConfig).GetField(name)!.FieldType switch
        {
            var type when type == typeof(float) => 1,
            var type when type == typeof(Vector2) => 2,
            var type when type == typeof(Vector3) => 3,
            _ => 4,
        });
        var (now, wanted) = (new float[fields], Enumerable.Range(0, fields).Select(i => i * 0.1f).ToArray());
        var result = Result.Compare(
            () =>
            {
                for (var frame = 0; frame < LightFrames; frame++)
                    TimelineDirector.RunAll();
            },
            () =>
            {
                for (var frame = 0; frame < LightFrames; frame++)
                    for (var clip = 0; clip < track.Clips.Count; clip++)
                        for (var i = 0; i < now.Length; i++)
                            now[i] = Mathf.Lerp(now[i], wanted[i], 0.5f);
            },
            LightFrames);
        VeltObject.DestroyImmediate(land);
        return float.IsFinite(now[^1]) ? result : throw new InvalidOperationException("the peer blends nothing");

        static TimelineClip Shining(double start, double duration) => new()
        {
            Start = start, Duration = duration, EaseInDuration = 60, Asset = new MainLight { behaviour = new() { m_WeatherCongig = new(), m_LightData = { SunIntensityValue = 2 } } },
        };
    }

    /// <summary>A frame of actors of whom each walks, speaks and goes his way. The peer only reads the same curves.</summary>
    [Measure("cutscene/frame")]
    public static Result Frame()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var file = Animations.FileOf("assets/characters/skeleton.glb");
        var model = ModelRoot.Load(file);
        var bones = model.LogicalNodes.Where(node => node.Name.EndsWith("_J", StringComparison.Ordinal)).ToArray();
        // The walk and the talking face are read for all bones, but the run only for the first
        // one, since it serves to move the actor as a whole.
        var played = new[] { ("walk", bones), ("face_talk", bones), ("run", bones[..1]) }.Select(clip => (Moves: model.LogicalAnimations.First(animation => animation.Name == clip.Item1), Nodes: clip.Item2)).ToArray();
        var clips = Array.ConvertAll(played, clip => new AnimationClip(Animations.Only(ModelClip.Read(clip.Moves, file), clip.Nodes)));

        var director = new Scenode("cutscene").AddComponent<TimelineDirector>();
        var timeline = new TimelineAsset();
        director.Asset = timeline;
        for (var i = 0; i < Actors; i++)
        {
            var (place, body) = (Animations.Skeleton(bones[..1]), Animations.Skeleton(bones));
            // The body hangs below the place, so the run carries the actor along while the other
            // clips move his joints.
            body.Transform.SetParent(place.Transform, false);
            // Zip pairs the clips with their targets by order: walk and talk go to the body, run
            // to the place. That makes three tracks for each actor, 60 in all, over three shared
            // clips.
            foreach (var (clip, moved) in clips.Zip([body, body, place]))
            {
                // The very long duration keeps the director from reaching the end of a track
                // during the measurement.
                var track = new AnimationTrack { Clips = { new() { Duration = 1e6, Asset = new AnimationTrackClip { Clip = clip, Loop = 1 } } } };
                timeline.Tracks.Add(track);
                director.SetBinding(track, moved.GetComponent<Animator>());
            }
        }
        director.Play();
        EngineHost.Step(1 / 60f);
        EngineHost.Step(1 / 60f);

        // The list holds the nodes of all three clips one after another, so one pass over it reads
        // what one actor needs.
        var samplers = played.SelectMany(clip => clip.Nodes.Select(node => (
            clip.Moves.FindTranslationChannel(node)?.GetTranslationSampler().CreateCurveSampler(true),
            clip.Moves.FindRotationChannel(node)?.GetRotationSampler().CreateCurveSampler(true),
            clip.Moves.FindScaleChannel(node)?.GetScaleSampler().CreateCurveSampler(true)))).ToArray();
        var (time, sum) = (0f, Vec3.Zero);
        var result = Result.Compare(
            () =>
            {
                for (var frame = 0; frame < Frames; frame++)
                {
                    // The directors go before the animators, which are what their tracks are bound
                    // to.
                    TimelineDirector.RunAll();
                    Animator.RunAll();
                }
            },
            () =>
            {
                for (var frame = 0; frame < Frames; frame++)
                {
                    time += 1 / 60f;
                    for (var actor = 0; actor < Actors; actor++)
                        foreach (var (position, rotation, scale) in samplers)
                            sum += Read(position) + Turned(rotation) + Read(scale);
                }
            },
            Frames * Actors);
        return float.IsFinite(sum.X) ? result : throw new InvalidOperationException("the peer reads nothing");

        // A missing channel counts as zero, and the remainder keeps the reads within the first 0.6
        // seconds of the clip.
        Vec3 Read(ICurveSampler<Vec3>? sampler) => sampler?.GetPoint(time % 0.6f) ?? default;

        // Three of the four parts are enough here: the sum only has to make use of the read, not
        // to be a rotation.
        Vec3 Turned(ICurveSampler<Quat>? sampler) => sampler?.GetPoint(time % 0.6f) is { } turn ? new(turn.X, turn.Y, turn.Z) : default;
    }
}
