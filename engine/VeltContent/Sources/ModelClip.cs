using System.Text.Json;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using VeltEngine;
using Animation = SharpGLTF.Schema2.Animation;

namespace VeltContent.Sources;

/// <summary>Reads an animation of a glTF file. As in meshes, x is mirrored. It repeats when its extras say "loop": true.</summary>
static class ModelClip
{
    public static ClipData Read(Animation animation) => new()
    {
        Length = animation.Duration,
        IsLooping = animation.Extras is JsonObject extras && extras.TryGetPropertyValue("loop", out var loop) && loop?.GetValueKind() == JsonValueKind.True,
        Tracks = [.. animation.Channels.Select(Read).OfType<ClipTrack>()],
    };

    static ClipTrack? Read(AnimationChannel channel) => channel.TargetNodePath switch
    {
        PropertyPath.translation => Track(channel, TrackKind.Position, channel.GetTranslationSampler(), v => new Vector4(-v.X, v.Y, v.Z)),
        PropertyPath.rotation => Track(channel, TrackKind.Rotation, channel.GetRotationSampler(), q => new Vector4(q.X, -q.Y, -q.Z, q.W)),
        PropertyPath.scale => Track(channel, TrackKind.Scale, channel.GetScaleSampler(), v => new Vector4(v.X, v.Y, v.Z)),
        _ => null,
    };

    static ClipTrack Track<T>(AnimationChannel channel, TrackKind kind, IAnimationSampler<T> sampler, Func<T, Vector4> take)
    {
        var width = kind == TrackKind.Rotation ? 4 : 3;
        CurveKey[][] curves;
        if (sampler.InterpolationMode == AnimationInterpolationMode.CUBICSPLINE)
            curves = ClipKeys.Smooth(Align(sampler.GetCubicKeys().Select(key =>
                (key.Key, take(key.Value.Value), take(key.Value.TangentIn), take(key.Value.TangentOut))), kind), width);
        else
            curves = ClipKeys.Straight([.. Align(sampler.GetLinearKeys().Select(key => (key.Key, take(key.Value), Vector4.Zero, Vector4.Zero)), kind).Select(key => (key.Time, key.Value))],
                width, sampler.InterpolationMode == AnimationInterpolationMode.STEP);
        return new ClipTrack { Path = PathOf(channel.TargetNode), Kind = kind, Curves = curves };
    }

    static List<(float Time, Vector4 Value, Vector4 In, Vector4 Out)> Align(IEnumerable<(float Time, Vector4 Value, Vector4 In, Vector4 Out)> keys, TrackKind kind)
    {
        var aligned = new List<(float Time, Vector4 Value, Vector4 In, Vector4 Out)>();
        foreach (var key in keys)
        {
            var sign = kind == TrackKind.Rotation && aligned.Count > 0 ? ClipKeys.SignNextTo(aligned[^1].Value, key.Value) : 1;
            aligned.Add((key.Time, key.Value * sign, key.In * sign, key.Out * sign));
        }
        return aligned;
    }

    static string PathOf(Node node) => node.VisualParent is { } parent ? $"{PathOf(parent)}/{node.Name}" : node.Name ?? "";
}
