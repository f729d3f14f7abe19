using K4os.Compression.LZ4;
using MemoryPack;
using VeltEngine;

namespace VeltContent.Bundles;

/// <summary>An asset as it lies in a bundle.</summary>
/// <param name="Length">Of its content, unpacked.</param>
[MemoryPackable]
sealed partial record PackedAsset(string Address, AssetKind Kind, BundleCodec Codec, byte[] Bytes, int Length, AssetKey[] References)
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
}
