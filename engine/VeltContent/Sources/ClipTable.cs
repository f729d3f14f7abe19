/*
 * Writes a binary table of all clips: their count, then for each the hash of its address, whether
 * it loops and its length. Asking the view for the clips also notes that question, so the table
 * depends on their answers.
 */
using System.Text;
using VeltContent.Bundles;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>How long each clip is and whether it repeats, so that nobody has to load one to know.</summary>
sealed class ClipTable() : ContentSource(Name, Name)
{
    const string Name = "bin/animinfo";

    public override IEnumerable<(string, AssetKind)> Assets => [(Name, AssetKind.Text)];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        // Sorted so that the order of the sources does not change the bytes.
        var clips = build.Clips.OrderBy(clip => clip.Address, StringComparer.Ordinal).ToArray();
        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes);
        into.Write(clips.Length);
        foreach (var (address, length, isLooping) in clips)
        {
            var key = Hash128.Compute(Encoding.UTF8.GetBytes(address));
            into.Write(key.Low);
            into.Write(key.High);
            into.Write(isLooping);
            into.Write(length);
        }
        return [new(Name, AssetKind.Text, bytes.ToArray())];
    }
}
