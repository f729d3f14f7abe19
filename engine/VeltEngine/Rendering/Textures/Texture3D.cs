/*
 * Gives a block of texels one device texture, passing its data on to SlicedPixels, which uploads
 * after Realize has allocated the storage.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

public sealed class Texture3D : Texture
{
    readonly SlicedPixels pixels;

    public Texture3D(int w, int h, int depth, GraphicsFormat f, bool mips = false)
    {
        (Width, Height, Slices, Format, Dimension) = (w, h, depth, f, TextureDimension.Tex3D);
        // Depth halves with each level too, so it counts here: 4 x 4 x 16 needs five levels.
        MipCount = mips ? FullMipCount(Math.Max(w, depth), h) : 1;
        pixels = new SlicedPixels(this, GlFormat.Of(f));
    }

    public void SetPixels<T>(ReadOnlySpan<T> data, int mip = 0) where T : unmanaged => pixels.SetAll(MemoryMarshal.AsBytes(data), mip);
    public void Apply(bool updateMips = true, bool dropCpuCopy = false) => pixels.Apply(updateMips, dropCpuCopy);

    private protected override void Realize()
    {
        SetHandle(Allocate(GlFormat.Of(Format), MipCount));
        pixels.Upload();
    }
}
