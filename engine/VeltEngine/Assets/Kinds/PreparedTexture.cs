/*
 * Checks the size of a stored picture against its texels, then makes one of four textures from it:
 * array, cube, volume or flat picture. The bytes stay where they were read to, and Create cuts its
 * slices and faces out of them.
 */
namespace VeltEngine;

sealed class PreparedTexture : PreparedAsset
{
    readonly TextureData data;

    /// <exception cref="FormatException">The size is not that of the texels. Nothing has made room for it yet.</exception>
    public PreparedTexture(byte[] content)
    {
        data = TextureData.Read(content);
        // Every format takes a byte a texel at least.
        var least = (Int128)(data.Cube ? data.Height : data.Width) * data.Height * data.Slices;
        // The product is only a lower bound: 4 x 4 x 1 asks for 16 bytes, though four bytes a
        // texel take 64. Int128 keeps three large sizes from overflowing, and the tests below 1
        // are needed because two negative sizes would multiply to a positive one.
        if (data.Width < 1 || data.Height < 1 || data.Slices < 1 || least > data.Texels.Length)
            throw new FormatException($"{data.Texels.Length} bytes are no picture of {data.Width} x {data.Height} x {data.Slices}");
    }

    public override VeltObject Create()
    {
        // The order of the cases matters: arrays and cubes may have several slices too, and would
        // pass for volumes if that test came first.
        if (data.ArrayFormat != GraphicsFormat.None)
        {
            var array = new Texture2DArray(data.Width, data.Height, data.Slices, data.ArrayFormat) { Filter = data.Filter, Wrap = data.Wrap };
            // Each slice has an equal share of the texels: with 4096 bytes and 4 slices, slice 2
            // starts at 2048.
            for (var slice = 0; slice < data.Slices; slice++)
                array.SetPixels<byte>(data.Texels.Span.Slice(data.Texels.Length / data.Slices * slice, data.Texels.Length / data.Slices), slice);
            array.Apply(updateMips: false, dropCpuCopy: true);
            return array;
        }
        if (data.Cube)
        {
            var cube = new Cubemap(data.Height, GlFormat.Of(TextureFormat.RGBA32, data.Linear), data.Mips) { Filter = data.Filter };
            // The start runs on through all levels and faces. With a height of 4 and three levels
            // a face takes 64 + 16 + 4 = 84 bytes, so the second begins at 84.
            for (int face = 0, start = 0; face < data.Slices; face++)
                for (var mip = 0; mip < cube.MipCount; mip++)
                {
                    // Small levels stop at one texel, where the shift alone would reach 0.
                    var side = Math.Max(data.Height >> mip, 1);
                    var size = side * side * 4;
                    cube.SetFace((CubeFace)face, data.Texels.Span.Slice(start, size), mip);
                    start += size;
                }
            cube.Apply(updateMips: false, dropCpuCopy: true);
            return cube;
        }
        if (data.Slices > 1)
        {
            var volume = new Texture3D(data.Width, data.Height, data.Slices, GlFormat.Of(TextureFormat.RGBA32, data.Linear)) { Filter = data.Filter, Wrap = data.Wrap };
            volume.SetPixels<byte>(data.Texels.Span);
            volume.Apply(updateMips: false, dropCpuCopy: true);
            return volume;
        }
        var texture = new Texture2D(data.Width, data.Height, GlFormat.Of(TextureFormat.RGBA32, data.Linear), data.Mips, data.Texels)
        {
            Filter = data.Filter, Wrap = data.Wrap, AnisoLevel = data.AnisoLevel, StreamsMips = RenderQuality.MipStreaming && data.Mips,
        };
        // The copy in memory stays for code that reads the texels and for streaming of levels.
        texture.Apply(updateMips: false, dropCpuCopy: !data.Readable && !texture.StreamsMips);
        return texture;
    }
}
