using System.Runtime.InteropServices;
using K4os.Compression.LZ4;
using VeltEngine;

namespace VeltContent.Bundles;

/// <summary>An asset as it lies in a bundle.</summary>
/// <param name="Length">Of its content, unpacked.</param>
sealed record PackedAsset(string Address, AssetKind Kind, BundleCodec Codec, ReadOnlyMemory<byte> Bytes, int Length, AssetKey[] References)
{
    // Making one takes longer than packing a text.
    [ThreadStatic] static ZstdSharp.Compressor? zstd;

    // Pictures and meshes are many bytes that are wanted soon, as is everything that the program starts with; texts and graphs
    // gain more from the stronger packer.
    public static PackedAsset Of(BuiltAsset asset, bool isBuiltIn)
    {
        var codec = isBuiltIn || asset.Kind is AssetKind.Texture or AssetKind.Mesh ? BundleCodec.Lz4 : BundleCodec.Zstd;
        byte[] packed;
        if (codec == BundleCodec.Lz4)
        {
            packed = new byte[LZ4Codec.MaximumOutputSize(asset.Content.Length)];
            Array.Resize(ref packed, LZ4Codec.Encode(asset.Content, packed, LZ4Level.L09_HC));
        }
        else
            packed = (zstd ??= new(12)).Wrap(asset.Content).ToArray();
        if (packed.Length >= asset.Content.Length)
            (codec, packed) = (BundleCodec.Raw, asset.Content);
        return new(asset.Address, asset.Kind, codec, packed, asset.Content.Length, asset.References);
    }

    public static byte[] Write(PackedAsset[] assets)
    {
        var file = new MemoryStream();
        using var into = new BinaryWriter(file);
        into.Write(assets.Length);
        foreach (var asset in assets)
        {
            into.Write(asset.Address);
            into.Write((ushort)asset.Kind);
            into.Write((ushort)asset.Codec);
            into.Write(asset.Length);
            into.Write(asset.Bytes.Length);
            into.Write(asset.Bytes.Span);
            into.Write(asset.References.Length);
            into.Write(MemoryMarshal.AsBytes(asset.References.AsSpan()));
        }
        return file.ToArray();
    }

    public static PackedAsset[] Read(byte[] file)
    {
        using var from = new BinaryReader(new MemoryStream(file));
        var assets = new PackedAsset[from.ReadInt32()];
        for (var i = 0; i < assets.Length; i++)
        {
            var (address, kind, codec, length) = (from.ReadString(), (AssetKind)from.ReadUInt16(), (BundleCodec)from.ReadUInt16(), from.ReadInt32());
            // Most of the file: it stays where it is.
            var bytes = file.AsMemory((int)from.BaseStream.Position + sizeof(int), from.ReadInt32());
            from.BaseStream.Position += bytes.Length;
            var references = new AssetKey[from.ReadInt32()];
            from.BaseStream.ReadExactly(MemoryMarshal.AsBytes(references.AsSpan()));
            assets[i] = new(address, kind, codec, bytes, length, references);
        }
        return assets;
    }
}
