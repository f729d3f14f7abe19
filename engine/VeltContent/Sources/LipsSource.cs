using System.Buffers.Binary;
using VeltContent.Bundles;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>How a mouth moves to a voice: rows of a time in seconds and the shape from then on, 0 shut, 1 half open, 2 open.</summary>
sealed class LipsSource(string file, string address) : ContentSource(file, address)
{
    public const string Suffix = ".lips.json";

    const int Row = 5, Open = 2;

    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Text)];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var rows = ContentJson.Parse(File);
        var bytes = new byte[rows.GetArrayLength() * Row];
        var (at, last) = (0, 0f);
        foreach (var row in rows.EnumerateArray())
        {
            var (time, shape) = (row[0].GetSingle(), row[1].GetInt32());
            if (time < last || shape is < 0 or > Open)
                throw Error($"[{time}, {shape}] is no later shape of a mouth");
            BinaryPrimitives.WriteSingleBigEndian(bytes.AsSpan(at), last = time);
            bytes[at + Row - 1] = (byte)shape;
            at += Row;
        }
        yield return new(Address, AssetKind.Text, bytes);
    }
}
