using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Crowds;

/// <summary>The clips of a file, as bodies of a crowd play them. Only what they do to bones counts.</summary>
sealed class CrowdClipSource(ContentSource source) : ContentSource(source.File, "bin/ecs/anim/" + source.Address)
{
    public override IEnumerable<(string, AssetKind)> Assets => source.Clips.Select(clip => ("bin/ecs/anim/" + clip.Address, AssetKind.Text));

    public override IEnumerable<BuiltAsset> Build(SourceView build) => !CrowdMaker.Exists ? [] :
        source.ReadClips(build).Select(clip => new BuiltAsset("bin/ecs/anim/" + clip.Address, AssetKind.Text, Write(clip.Address, clip.Data)));

    static byte[] Write(string name, ClipData clip)
    {
        ClipTrack[] tracks = [.. clip.Tracks.Where(track => track.Kind == TrackKind.Number || track.Kind <= TrackKind.Scale && track.Path != "")];
        return CrowdMaker.Clip(name, clip.Length, clip.IsLooping, clip.ReferenceTime, [.. tracks.Where(IsPose)
            .Select(track => (track.Kind == TrackKind.Number ? track.Member : track.Path[(track.Path.LastIndexOf('/') + 1)..], (int)track.Kind, track.Curves))]);

        // Where a bone stands still belongs to the body, which may have a shape of its own. Mere poses are another matter, and so is the bone that carries all others: who sits has low hips.
        bool IsPose(ClipTrack track) => clip.Length <= 0 || track.Kind is TrackKind.Number or TrackKind.Rotation || track.Curves.Any(Moves) || track.Kind == TrackKind.Position && Carries(track.Path);

        bool Carries(string path) => tracks.All(other => other.Kind == TrackKind.Number || IsWithin(other.Path, path) || IsWithin(path, other.Path));
    }

    static bool IsWithin(string path, string other) => path.StartsWith(other, StringComparison.Ordinal) && (path.Length == other.Length || path[other.Length] == '/');

    static bool Moves(CurveKey[] keys) => keys.Any(key => key.Value != keys[0].Value);
}
