namespace Orvex.Utility;

/// <summary>Blocks of 4 x 4 texels as graphics cards read them, 16 bytes each.</summary>
public static class TextureBlocks
{
    const int Bytes = 16;

    public static ReadOnlySpan<byte> White => [0xC0, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 1, 0, 0, 0, 0, 0, 0, 0];

    /// <summary>Black and transparent.</summary>
    public static ReadOnlySpan<byte> Clear => [0x40, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    public static void Fill(Span<byte> texture, ReadOnlySpan<byte> block)
    {
        for (var at = 0; at + Bytes <= texture.Length; at += Bytes)
            block.CopyTo(texture[at..]);
    }

    /// <summary>What a picture takes with all its levels that have whole blocks.</summary>
    public static int ChainBytes(int width, int height)
    {
        var bytes = 0;
        for (; width >= 4 && height >= 4; width /= 2, height /= 2)
            bytes += width * height;
        return bytes;
    }
}
