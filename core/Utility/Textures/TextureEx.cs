namespace Orvex.Utility;

public static class TextureEx
{
    const int MipLevels = 10;

    /// <summary>
    /// Copies a block-compressed texture with its smaller levels into a square atlas, without decoding it. Sizes and places
    /// are in pixels of the first level; a level takes as many bytes as it has pixels. Levels that the atlas lacks are left out.
    /// </summary>
    public static void CombineBlocks(ReadOnlySpan<byte> src, Span<byte> dst, int dstx, int dsty, int width, int height, int block, int bytes, int length)
    {
        if (src.IsEmpty || dst.IsEmpty || block == 0)
            return;
        int source = 0, atlas = 0;
        for (var mip = 0; mip < MipLevels && atlas < dst.Length; mip++)
        {
            int w = width >> mip, h = height >> mip, l = length >> mip;
            int row = w / block * bytes, stride = l / block * bytes;
            var target = atlas + bytes * ((dstx / block >> mip) + (dsty / block >> mip) * (l / block));
            for (var r = 0; r < h / block; r++)
                src.Slice(source + r * row, row).CopyTo(dst[(target + r * stride)..]);
            source += h * w;
            atlas += l * l;
        }
    }
}
