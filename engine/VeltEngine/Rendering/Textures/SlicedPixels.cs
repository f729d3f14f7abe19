/*
 * Keeps the texels of a sliced texture in memory and copies them to the device. Set and SetAll
 * write into one array per level, and Apply sends them on, either by Upload or by reading the
 * owner's Handle, which makes the texture. The owner's Realize must call SetHandle before Upload,
 * because Upload reads Handle and would otherwise start Realize again.
 */
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Texels in memory of a texture with slices: level by level, slice by slice.</summary>
internal sealed class SlicedPixels(Texture owner, GlFormat format)
{
    bool makesMips;
    /// <summary>
    /// A level stays null until something is written to it, and Upload passes over it.
    /// </summary>
    byte[]?[]? levels = new byte[owner.MipCount][];

    public void Set(ReadOnlySpan<byte> data, int slice, int mip)
    {
        // As uint a negative slice becomes a huge number, so one comparison rejects both ends.
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)slice, (uint)owner.Slices);
        var size = SliceBytes(mip);
        if (data.Length != size)
            throw new ArgumentException($"A slice of {owner.Name} takes {size} bytes at level {mip}, not {data.Length}.");
        data.CopyTo(Level(mip).AsSpan(slice * size));
    }

    public void SetAll(ReadOnlySpan<byte> data, int mip)
    {
        var level = Level(mip);
        if (data.Length != level.Length)
            throw new ArgumentException($"Level {mip} of {owner.Name} takes {level.Length} bytes, not {data.Length}.");
        data.CopyTo(level);
    }

    public void Apply(bool updateMips, bool dropCpuCopy)
    {
        if (levels == null)
            throw new InvalidOperationException($"{owner.Name} keeps no copy in memory.");
        // Must be set before the upload below, which reads it.
        makesMips = updateMips;
        if (owner.IsRealized)
            Upload();
        else
            _ = owner.Handle;
        // From here on Set, SetAll and Apply throw, and Upload returns without doing anything.
        if (dropCpuCopy)
            levels = null;
    }

    /// <summary>Gives the device what is here; a texture may have been made before there was one.</summary>
    public unsafe void Upload()
    {
        if (levels == null || !GraphicsDevice.HasGl)
            return;
        // One call sends all slices of a level; for a cube the six faces count as its depth.
        for (var mip = 0; mip < levels.Length; mip++)
            if (levels[mip] != null)
                fixed (byte* data = levels[mip])
                    GraphicsDevice.Gl.TextureSubImage3D(owner.Handle, mip, 0, 0, 0, (uint)Math.Max(owner.Width >> mip, 1), (uint)Math.Max(owner.Height >> mip, 1),
                        (uint)DepthOf(mip), (PixelFormat)format.Layout, (PixelType)format.Type, data);
        // Computes the smaller levels from level 0 and replaces them, so levels set by hand last
        // only with updateMips off.
        if (makesMips && levels.Length > 1)
            GraphicsDevice.Gl.GenerateTextureMipmap(owner.Handle);
    }

    byte[] Level(int mip)
    {
        if (levels == null)
            throw new InvalidOperationException($"{owner.Name} keeps no copy in memory.");
        return levels[mip] ??= new byte[SliceBytes(mip) * DepthOf(mip)];
    }

    /// <summary>
    /// Sides halve with each level but stay at least 1: 8 x 2 at level 2 is 2 x 1 texels.
    /// </summary>
    int SliceBytes(int mip) => Math.Max(owner.Width >> mip, 1) * Math.Max(owner.Height >> mip, 1) * format.TexelBytes;
    /// <summary>
    /// Only a volume loses depth: 8 slices are 4 at level 1, while an array keeps 8.
    /// </summary>
    int DepthOf(int mip) => owner.Dimension == TextureDimension.Tex3D ? Math.Max(owner.Slices >> mip, 1) : owner.Slices;
}
