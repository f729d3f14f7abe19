using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Crowds;

/// <summary>The clips of a file, as bodies of a crowd play them. Only what they do to bones counts.</summary>
sealed class CrowdClipSource(ContentSource source) : ContentSource(source.File, "bin/ecs/anim/" + source.Address)
{
    const float Near = 1e-4f;

    public override IEnumerable<(string, AssetKind)> Assets => source.Clips.Select(clip => ("bin/ecs/anim/" + clip.Address, AssetKind.Text));

    public override IEnumerable<BuiltAsset> Build(SourceView build) => !CrowdMaker.Exists ? [] :
        source.ReadClips(build).Select(clip => new BuiltAsset("bin/ecs/anim/" + clip.Address, AssetKind.Text, Write(clip.Address, clip.Data)));

    byte[] Write(string name, ClipData clip) => CrowdMaker.Clip(name, clip.Length, clip.IsLooping, clip.ReferenceTime,
        [.. clip.Tracks.Where(track => track.Kind == TrackKind.Number || track.Kind <= TrackKind.Scale && track.Path != "" && (clip.Length <= 0 || track.Kind == TrackKind.Rotation || !IsAtRest(track)))
            .Select(track => (track.Kind == TrackKind.Number ? track.Member : track.Path[(track.Path.LastIndexOf('/') + 1)..], (int)track.Kind, track.Curves))]);

    /// <summary>What a clip leaves where it is belongs to the body, which may have a shape of its own. Mere poses are another matter.</summary>
    bool IsAtRest(ClipTrack track)
    {
        var rest = source.RestOf(track);
        for (var i = 0; i < track.Curves.Length; i++)
            if (Array.Exists(track.Curves[i], key => MathF.Abs(key.Value - (rest?[i] ?? track.Curves[i][0].Value)) > Near))
                return false;
        return true;
    }
}
