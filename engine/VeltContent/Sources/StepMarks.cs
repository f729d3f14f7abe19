using VeltEngine;
using Animation = SharpGLTF.Schema2.Animation;

namespace VeltContent.Sources;

/// <summary>
/// Numbers that tell in each moment of a clip how firmly a bone stands on the ground: 1 where it is as low as at rest, 0 a few
/// centimetres above. The file "name.steps.json" beside a model says for which bones: { "LeftFootIK": "L_Foot_J" }. With a star it
/// names clips instead by how they begin, { "LeftFootIK": "ride_*" }, through which the limb is held all the time.
/// </summary>
static class StepMarks
{
    public const string Suffix = ".steps.json";

    const float FramesPerSecond = 30, Firm = 0.01f, Loose = 0.07f;

    public static string FileOf(string model) => Path.ChangeExtension(model, null) + Suffix;

    public static IEnumerable<ClipTrack> Of(string model, Animation animation)
    {
        var file = FileOf(model);
        return !File.Exists(file) ? [] : ContentJson.Read<Dictionary<string, string>>(file).Where(mark => !mark.Value.EndsWith('*') || animation.Name.StartsWith(mark.Value[..^1], StringComparison.Ordinal)).Select(mark =>
        {
            if (mark.Value.EndsWith('*'))
                return Track(mark.Key, [new(0, new(1, 0))]);
            var bone = animation.LogicalParent.LogicalNodes.FirstOrDefault(node => node.Name == mark.Value) ?? throw new ContentException(file, $"the model has no bone {mark.Value}");
            var rest = bone.WorldMatrix.Translation.Y;
            var frames = Math.Max(1, (int)MathF.Round(animation.Duration * FramesPerSecond));
            var keys = Enumerable.Range(0, frames + 1).Select(frame =>
            {
                var time = Math.Min(frame / FramesPerSecond, animation.Duration);
                var above = bone.GetWorldMatrix(animation, time).Translation.Y - rest;
                return new ClipKey(time, new(1 - Mathf.SmoothStep(0, 1, Mathf.InverseLerp(Firm, Loose, above)), 0));
            }).DistinctBy(key => key.Time).ToArray();
            return Track(mark.Key, keys);
        });

        static ClipTrack Track(string number, ClipKey[] keys) => new() { Kind = TrackKind.Number, Member = number, Curves = ClipKeys.Straight(keys, 1) };
    }
}
