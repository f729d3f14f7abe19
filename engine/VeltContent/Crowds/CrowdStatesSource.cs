/*
 * Turns a crowd's JSON file into one text asset under "bin/ecs/", handing CrowdMaker a lookup that
 * answers a clip's address with its length and whether it loops.
 */
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Crowds;

/// <summary>What bodies play in each state, as those of a crowd have it.</summary>
sealed class CrowdStatesSource(ContentSource source) : ContentSource(source.File, "bin/ecs/" + source.Address)
{
    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Text)];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        if (!CrowdMaker.Exists)
            return [];
        var clips = build.Clips.ToDictionary(clip => clip.Address);
        try
        {
            return [new(Address, AssetKind.Text, CrowdMaker.Template(source.Address, ContentJson.Parse(File),
                clip => clips.TryGetValue(clip, out var known) ? (known.Length, known.IsLooping) : throw new FormatException($"there is no clip {clip}")))];
        }
        catch (FormatException e)
        {
            // A clip missing from the lookup throws FormatException too, so it leaves here as this
            // source's own Error.
            throw Error(e.Message);
        }
    }
}
