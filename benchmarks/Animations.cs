/*
 * Measures how fast skeletons are animated, with the engine running headless. Pose mixes two clips
 * on each body and is compared with SharpGLTF samplers that read the same tracks; FarAway compares
 * two update settings on one crowd. Both take the bones from skeleton.glb by the ending "_J", cut
 * the clips down to these bones with Only and build the bodies with Skeleton.
 */
using Orvex.ZAnim;
using Orvex.ZGame;
using SharpGLTF.Animations;
using SharpGLTF.Schema2;
using VeltContent.Sources;
using VeltEngine;
using VeltEngine.Playback;
using Quat = System.Numerics.Quaternion;
using Vec3 = System.Numerics.Vector3;

namespace Benchmarks;

static class Animations
{
    const int Count = 100, Bones = 60, Frames = 20;

    /// <summary>A frame of bodies that change from walking to running. The peer only reads the tracks.</summary>
    [Measure("animation/bodies")]
    public static Result Pose()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var file = FileOf("assets/characters/skeleton.glb");
        var model = ModelRoot.Load(file);
        // Takes at most 60 bones, in the order of the file. The clips, the samplers and the bodies
        // all use this one list.
        var nodes = model.LogicalNodes.Where(node => node.Name.EndsWith("_J", StringComparison.Ordinal)).Take(Bones).ToArray();
        var moves = new[] { "walk", "run" }.Select(name => model.LogicalAnimations.First(animation => animation.Name == name)).ToArray();
        var clips = Array.ConvertAll(moves, animation => new AnimationClip(Only(ModelClip.Read(animation, file), nodes)));
        var fading = Enumerable.Range(0, Count).Select(_ => Body(nodes, clips)).ToArray();

        // A bone without a channel for position, rotation or scale gets null there, which Read and
        // Turned count as zero.
        var samplers = Array.ConvertAll(moves, animation => Array.ConvertAll(nodes, node => (
            animation.FindTranslationChannel(node)?.GetTranslationSampler().CreateCurveSampler(true),
            animation.FindRotationChannel(node)?.GetRotationSampler().CreateCurveSampler(true),
            animation.FindScaleChannel(node)?.GetScaleSampler().CreateCurveSampler(true))));
        var (time, sum) = (0f, Vec3.Zero);
        // One round is 20 frames of 100 bodies, so it counts as 2000 poses.
        var result = Result.Compare(
            () =>
            {
                for (var frame = 0; frame < Frames; frame++)
                {
                    // Both clips get the same weight, halfway through the change, and their time
                    // is moved on by hand before the bodies are run.
                    foreach (var layer in fading)
                        foreach (var state in layer)
                            (state.Weight, state.Time) = (0.5f, state.Time + 1 / 60f);
                    Animator.RunAll();
                }
            },
            () =>
            {
                for (var frame = 0; frame < Frames; frame++)
                {
                    time += 1 / 60f;
                    for (var body = 0; body < Count; body++)
                        foreach (var clip in samplers)
                            foreach (var (position, rotation, scale) in clip)
                                sum += Read(position, time) + Turned(rotation, time) + Read(scale, time);
                }
            },
            Frames * Count);
        // Using the sum keeps the peer's reads from being optimized away. NaN or infinity in X is
        // an error.
        return float.IsFinite(sum.X) ? result : throw new InvalidOperationException("the peer reads nothing");

        // The time grows from frame to frame and wraps at 0.6 seconds: 0.65 reads at about 0.05.
        static Vec3 Read(ICurveSampler<Vec3>? sampler, float time) => sampler?.GetPoint(time % 0.6f) ?? default;

        static Vec3 Turned(ICurveSampler<Quat>? sampler, float time) => sampler?.GetPoint(time % 0.6f) is { } turn ? new(turn.X, turn.Y, turn.Z) : default;
    }

    const int Crowd = 500, Near = 50;

    /// <summary>Who is far away moves in every second frame only, against all being near.</summary>
    [Measure("animation/crowd")]
    public static Result FarAway()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var file = FileOf("assets/characters/skeleton.glb");
        var model = ModelRoot.Load(file);
        var nodes = model.LogicalNodes.Where(node => node.Name.EndsWith("_J", StringComparison.Ordinal)).Take(Bones).ToArray();
        var run = new ClipTransition { Clip = new AnimationClip(Only(ModelClip.Read(model.LogicalAnimations.First(animation => animation.Name == "run"), file), nodes)) };
        var crowd = Enumerable.Range(0, Crowd).Select(i =>
        {
            var controller = Skeleton(nodes).AddComponent<ZAnimController>();
            controller.AddBaseTransition(EAnimBase.ERun, run);
            // The cast matters: whole numbers would give 0 for each body, while this runs from 0
            // to 499 / 500 = 0.998.
            controller.PlayBaseState(EAnimBase.ERun, i / (float)Crowd);
            return controller;
        }).ToArray();
        return Result.Compare(() => Play(2), () => Play(0), Frames * Crowd);

        void Play(int framesOfFar)
        {
            // Both sides of the comparison play the same crowd, so each sets the count anew for
            // the 450 bodies after the first 50.
            foreach (var body in crowd.AsSpan(Near))
                body.SetDiffUpdateFrameCount(framesOfFar);
            for (var frame = 0; frame < Frames; frame++)
                EngineHost.Step(1 / 60f);
        }
    }

    /// <summary>
    /// Changes the given clip itself and returns it. A track stays if its path is a bone's name or
    /// ends in "/" and that name; the slash keeps "Arm_J" from matching "body/LeftArm_J".
    /// </summary>
    internal static ClipData Only(ClipData clip, Node[] nodes)
    {
        clip.Tracks = [.. clip.Tracks.Where(track => Array.Exists(nodes, node => track.Path.EndsWith("/" + node.Name, StringComparison.Ordinal) || track.Path == node.Name))];
        return clip;
    }

    static PlayState[] Body(Node[] nodes, AnimationClip[] clips)
    {
        // Skeleton has added the player, so it is there. Both states go into layer 0, where they
        // are mixed.
        var layer = Skeleton(nodes).GetComponent<AnimPlayer>()![0];
        return Array.ConvertAll(clips, clip =>
        {
            var state = new ClipPlayState { Clip = clip };
            layer.Add(state);
            return (PlayState)state;
        });
    }

    /// <summary>
    /// Builds one Scenode per node under a common body. A parent is found only if it stands earlier
    /// in nodes.
    /// </summary>
    internal static Scenode Skeleton(Node[] nodes)
    {
        var body = new Scenode("body");
        var bones = new Dictionary<Node, Transform>();
        foreach (var node in nodes)
        {
            var bone = bones[node] = new Scenode(node.Name).Transform;
            // A bone whose parent was left out or comes later hangs directly on the body.
            bone.SetParent(node.VisualParent is { } parent && bones.TryGetValue(parent, out var above) ? above : body.Transform, false);
        }
        body.AddComponent<Animator>();
        body.AddComponent<AnimPlayer>();
        return body;
    }

    /// <summary>
    /// Climbs from the program's folder to the one that holds Vexor.slnx, so the build folder may
    /// lie at any depth below it. If none is found, GetDirectoryName ends in null and Path.Combine
    /// throws, which ends the loop.
    /// </summary>
    internal static string FileOf(string content)
    {
        var at = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(at, "Vexor.slnx")))
            at = Path.GetDirectoryName(at)!;
        return Path.Combine(at, "content", content);
    }
}
