using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Shows;

/// <summary>One show; all of them go into one asset.</summary>
sealed class ShowSource(string file, string address) : ContentSource(file, address)
{
    public const string Suffix = ".show.json";

    public override IEnumerable<(string, AssetKind)> Assets => [];

    public override IEnumerable<BuiltAsset> Build(SourceView build) => [];
}
