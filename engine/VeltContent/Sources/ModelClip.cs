/*
 * Turns the channels of a glTF animation into tracks, one for each moved, turned or scaled node,
 * and adds the step marks that belong to the file. The outer Read collects them, the inner one
 * picks sampler and mirroring by the channel's target, and Track makes curves of the keys.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using VeltEngine;
using Animation = SharpGLTF.Schema2.Animation;

namespace VeltContent.Sources;

/// <summary>Reads an animation of a glTF file. As in meshes, x is mirrored. It repeats when its extras say "loop": true.</summary>
static class ModelClip
{
    /// <param name="file">the model's, beside which lies what marks its steps</param>
    public static ClipData Read(Animation animation, string file) => new()
    {
        Length = animation.Duration,
        IsLooping = IsLooping(animation),
        Tracks = [.. animation.Channels.Select(Read).OfType<ClipTrack>(), .. StepMarks.Of(file, animation)],
    };

    public static bool IsLooping(Animation animation) =>
        animation.Extras is JsonObject extras && extras.TryGetPropertyValue("loop", out var loop) && loop?.GetValueKind() == JsonValueKind.True;

    /// <summary>
    /// Mirroring x negates x of a position but y and z of a rotation. Other targets, such as morph
    /// weights, give null, which the caller filters out.
    /// </summary>
    static ClipTrack? Read(AnimationChannel channel) => channel.TargetNodePath switch
    {
        PropertyPath.translation => Track(channel, TrackKind.Position, channel.GetTranslationSampler(), v => new Vector4(-v.X, v.Y, v.Z)),
        PropertyPath.rotation => Track(channel, TrackKind.Rotation, channel.GetRotationSampler(), q => new Vector4(q.X, -q.Y, -q.Z, q.W)),
        PropertyPath.scale => Track(channel, TrackKind.Scale, channel.GetScaleSampler(), v => new Vector4(v.X, v.Y, v.Z)),
        _ => null,
    };

    static ClipTrack Track<T>(AnimationChannel channel, TrackKind kind, IAnimationSampler<T> sampler, Func<T, Vector4> take)
    {
        var isSmooth = sampler.InterpolationMode == AnimationInterpolationMode.CUBICSPLINE;
        // Mirroring only changes signs, so the same function serves for values and tangents.
        ClipKey[] keys = isSmooth
            ? [.. sampler.GetCubicKeys().Select(key => new ClipKey(key.Key, take(key.Value.Value), take(key.Value.TangentIn), take(key.Value.TangentOut)))]
            : [.. sampler.GetLinearKeys().Select(key => new ClipKey(key.Key, take(key.Value)))];
        // This works on the keys in place and so has to come before the curves are made from them.
        if (kind == TrackKind.Rotation)
            ClipKeys.AlignRotations(keys);
        var width = kind == TrackKind.Rotation ? 4 : 3;
        return new ClipTrack
        {
            Path = PathOf(channel.TargetNode), Kind = kind,
            Curves = isSmooth ? ClipKeys.Smooth(keys, width) : ClipKeys.Straight(keys, width, sampler.InterpolationMode == AnimationInterpolationMode.STEP),
        };
    }

    /// <summary>
    /// Names from the root down, such as "Body/Hip/Leg". ModelSource.RestOf finds a track's bone by
    /// comparing these paths, so both have to build them here.
    /// </summary>
    public static string PathOf(Node node) => node.VisualParent is { } parent ? $"{PathOf(parent)}/{node.Name}" : node.Name ?? "";
}
