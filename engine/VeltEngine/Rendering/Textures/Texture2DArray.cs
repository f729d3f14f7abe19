/*
 * Gives a set of equally large pictures one device texture, passing texels on to SlicedPixels,
 * which uploads on Apply and after Realize has allocated the storage.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

public sealed class Texture2DArray : Texture
{
    readonly SlicedPixels pixels;

    public Texture2DArray(int w, int h, int slices, GraphicsFormat f, bool mips = false)
    {
        (Width, Height, Slices, Format, Dimension) = (w, h, slices, f, TextureDimension.Tex2DArray);
        // Slices do not shrink from level to level, so their number plays no part.
        MipCount = mips ? FullMipCount(w, h) : 1;
        pixels = new SlicedPixels(this, GlFormat.Of(f));
    }

    public void SetPixels<T>(ReadOnlySpan<T> data, int slice, int mip = 0) where T : unmanaged => pixels.Set(MemoryMarshal.AsBytes(data), slice, mip);
    public void Apply(bool updateMips = true, bool dropCpuCopy = false) => pixels.Apply(updateMips, dropCpuCopy);

    private protected override void Realize()
    {
        SetHandle(Allocate(GlFormat.Of(Format), MipCount));
        pixels.Upload();
    }
}
