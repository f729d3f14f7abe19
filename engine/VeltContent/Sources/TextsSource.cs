using VeltContent.Bundles;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>Texts by their keys. They are stored as a count and then keys and texts in turn.</summary>
sealed class TextsSource(string file, string address) : ContentSource(file, address)
{
    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Text)];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var texts = ContentJson.Read<Dictionary<string, string>>(File);
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(texts.Count);
        foreach (var (key, text) in texts)
        {
            writer.Write(key);
            writer.Write(text);
        }
        return [new(Address, AssetKind.Text, bytes.ToArray())];
    }
}
