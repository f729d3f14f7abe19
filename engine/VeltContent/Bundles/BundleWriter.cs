using K4os.Compression.LZ4;
using VeltEngine;

namespace VeltContent.Bundles;

static class BundleWriter
{
    public static byte[] Write(uint hash, IEnumerable<BuiltAsset> assets, Func<string, uint> hashOf)
    {
        var packed = assets.OrderBy(asset => asset.Address, StringComparer.Ordinal).ThenBy(asset => asset.Kind)
            .Select(asset => (Asset: asset, Packed: Pack(asset, hash == BuiltIn.BundleHash))).ToArray();
        var names = new MemoryStream();
        using (var writer = new BinaryWriter(names, System.Text.Encoding.UTF8, leaveOpen: true))
            foreach (var (asset, _) in packed)
                writer.Write(asset.Address);

        var file = new MemoryStream();
        using var into = new BinaryWriter(file);
        var contents = Align(BundleFile.HeaderSize + packed.Length * BundleFile.EntrySize + sizeof(uint) + names.Length + sizeof(uint));
        var total = packed.Aggregate(contents, (at, entry) => Align(at + entry.Packed.Bytes.Length));
        into.Write(BundleFile.Magic);
        into.Write(BundleFile.Version);
        into.Write((ushort)0);
        into.Write(checked((uint)total));
        into.Write(hash);
        into.Write(packed.Length);
        var offset = contents;
        foreach (var (asset, (codec, bytes)) in packed)
        {
            into.Write(hashOf(asset.Address));
            into.Write((ushort)asset.Kind);
            into.Write((ushort)codec);
            into.Write((uint)offset);
            into.Write(bytes.Length);
            into.Write(asset.Content.Length);
            into.Write(BundleFile.Checksum(bytes));
            offset = Align(offset + bytes.Length);
        }
        into.Write((uint)names.Length);
        into.Write(names.ToArray());
        into.Write(BundleFile.Checksum(file.ToArray()));
        foreach (var (_, (_, bytes)) in packed)
        {
            into.Write(new byte[Align(file.Position) - file.Position]);
            into.Write(bytes);
        }
        into.Write(new byte[total - file.Position]);
        return file.ToArray();
    }

    // Pictures and meshes are many bytes that are wanted soon, as is everything that the program starts with; texts and graphs
    // gain more from the stronger packer.
    static (BundleCodec Codec, byte[] Bytes) Pack(BuiltAsset asset, bool isBuiltIn)
    {
        var codec = isBuiltIn || asset.Kind is AssetKind.Texture or AssetKind.Mesh ? BundleCodec.Lz4 : BundleCodec.Zstd;
        byte[] packed;
        if (codec == BundleCodec.Lz4)
        {
            packed = new byte[LZ4Codec.MaximumOutputSize(asset.Content.Length)];
            Array.Resize(ref packed, LZ4Codec.Encode(asset.Content, packed, LZ4Level.L09_HC));
        }
        else
        {
            using var zstd = new ZstdSharp.Compressor(12);
            packed = zstd.Wrap(asset.Content).ToArray();
        }
        return packed.Length < asset.Content.Length ? (codec, packed) : (BundleCodec.Raw, asset.Content);
    }

    static long Align(long at) => at + BundleFile.Alignment - 1 & -BundleFile.Alignment;
}
