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

    static byte[] Write(string name, ClipData clip) => CrowdMaker.Clip(name, clip.Length, clip.IsLooping, clip.ReferenceTime,
        [.. clip.Tracks.Where(track => track.Kind == TrackKind.Number || track.Kind <= TrackKind.Scale && track.Path != "")
            .Select(track => (track.Kind == TrackKind.Number ? track.Member : track.Path[(track.Path.LastIndexOf('/') + 1)..], (int)track.Kind, track.Curves))]);
}
