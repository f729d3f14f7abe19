using VeltContent.Bundles;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>A file that is taken over byte for byte.</summary>
sealed class PlainSource(string file, string address, AssetKind kind) : ContentSource(file, address)
{
    public override IEnumerable<(string, AssetKind)> Assets => [(Address, kind)];

    public override IEnumerable<BuiltAsset> Build(SourceView build) => [new(Address, kind, System.IO.File.ReadAllBytes(File))];
}
