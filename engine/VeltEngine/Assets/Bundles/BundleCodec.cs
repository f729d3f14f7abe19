using K4os.Compression.LZ4;

namespace VeltEngine;

/// <summary>How an entry's bytes are packed. The numbers are part of the bundle format.</summary>
enum BundleCodec : ushort
{
    Raw = 0,
    Lz4 = 1,
    Zstd = 2,
}

static class BundleCodecs
{
    [ThreadStatic] static ZstdSharp.Decompressor? zstd;

    /// <summary>Fills <paramref name="into"/>; false when the packed bytes do not give exactly that many.</summary>
    public static bool TryUnpack(this BundleCodec codec, ReadOnlySpan<byte> packed, Span<byte> into)
    {
        switch (codec)
        {
            case BundleCodec.Raw when packed.Length == into.Length:
                packed.CopyTo(into);
                return true;
            case BundleCodec.Lz4:
                return LZ4Codec.Decode(packed, into) == into.Length;
            case BundleCodec.Zstd:
                return (zstd ??= new()).TryUnwrap(packed, into, out var written) && written == into.Length;
            default:
                return false;
        }
    }
}
