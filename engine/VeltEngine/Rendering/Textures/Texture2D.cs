/*
 * Keeps a picture as one block of bytes with its mip levels in a row, largest first, and mirrors
 * it in a device texture. SetPixels, GetPixels and Raw reach only the block; Apply sends it, and
 * Realize allocates the device texture and fills it from the block if there is one. Offsets are
 * worked out from Width, Height and format, so these must be set before the block is sized or
 * sliced. Device levels are counted from requestedMip, not from the first level in memory.
 */
using System.Buffers;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>A picture with a copy in memory that is written first and sent to the device by <see cref="Apply"/>.</summary>
public sealed partial class Texture2D : Texture
{
    readonly GlFormat format;
    /// <summary>
    /// The one stored channel stands for alpha, and the colours read as 1.
    /// </summary>
    readonly bool alphaOnly;
    /// <summary>
    /// Null once Apply has dropped the copy; Pixels throws from then on.
    /// </summary>
    Memory<byte>? pixels;
    /// <summary>
    /// Level n on the device is level n + requestedMip in memory.
    /// </summary>
    int requestedMip;

    /// <summary>
    /// The body runs after the chained constructor, which is early enough because Realize and Texel
    /// read the flag only later.
    /// </summary>
    public Texture2D(int w, int h, TextureFormat f, bool mips = true, bool linear = false) : this(w, h, GlFormat.Of(f, linear), mips) =>
        alphaOnly = f == TextureFormat.Alpha8;

    /// <param name="mostMips">Smaller levels than these are left out.</param>
    public Texture2D(int w, int h, TextureFormat f, int mostMips, bool linear = false) : this(w, h, GlFormat.Of(f, linear), mips: true, null, mostMips) { }

    public Texture2D(int w, int h, GraphicsFormat f, bool mips = false) : this(w, h, f, mips, null) { }

    /// <param name="allMips">Taken over: the whole mip chain, largest level first. Null for a black picture.</param>
    internal Texture2D(int w, int h, GraphicsFormat f, bool mips, Memory<byte>? allMips, int mostMips = int.MaxValue)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(w, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(h, 1);
        Format = f;
        format = GlFormat.Of(f);
        SetSize(w, h, mips);
        // The cut must come before the size is taken: with mostMips 4, a picture of 256 x 256
        // keeps levels of 256, 128, 64 and 32.
        MipCount = Math.Min(MipCount, mostMips);
        var size = OffsetOf(MipCount);
        // A given block is used without copying and must match the size exactly; a new array is
        // all zeros.
        pixels = allMips ?? new byte[size];
        if (Pixels.Length != size)
            throw new ArgumentException($"A picture of {w} x {h} takes {size} bytes, not {Pixels.Length}.");
    }

    /// <summary>
    /// The lowest byte of the number is red on a little-endian machine, so 0xffff8080 is red 128,
    /// green 128, blue 255, alpha 255.
    /// </summary>
    public static Texture2D White { get; } = Single("white", 0xffffffff);
    public static Texture2D Black { get; } = Single("black", 0xff000000);
    /// <summary>A normal map that changes nothing.</summary>
    public static Texture2D FlatNormal { get; } = Single("normal", 0xffff8080);

    /// <summary>Only the levels from <see cref="RequestedMip"/> on lie on the device; the copy in memory has them all.</summary>
    public bool StreamsMips { get; internal init; }

    /// <summary>The finest level that is drawn. Others than 0 only for textures that stream.</summary>
    public int RequestedMip
    {
        get => requestedMip;
        set
        {
            // Without streaming every value becomes 0, so the setter then returns early and
            // releases nothing.
            value = StreamsMips ? Math.Clamp(value, 0, MipCount - 1) : 0;
            if (value == requestedMip)
                return;
            requestedMip = value;
            // The number and size of the device levels depend on requestedMip, so the texture has
            // to be allocated anew.
            ReleaseGraphics();
        }
    }

    public void ClearRequestedMip() => RequestedMip = 0;

    /// <summary>
    /// The data must fill the level exactly: level 1 of a 4 x 4 picture with four-byte texels takes
    /// 2 x 2 x 4 = 16 bytes.
    /// </summary>
    public void SetPixels<T>(ReadOnlySpan<T> data, int mip = 0) where T : unmanaged
    {
        var target = MipBytes(mip);
        var source = MemoryMarshal.AsBytes(data);
        if (source.Length != target.Length)
            throw new ArgumentException($"Level {mip} of {Name} takes {target.Length} bytes, not {source.Length}.");
        source.CopyTo(target);
    }

    /// <summary>The texels in memory themselves, bottom row first. Changes show after <see cref="Apply"/>.</summary>
    public Span<T> GetPixels<T>(int mip = 0) where T : unmanaged => MemoryMarshal.Cast<byte, T>(MipBytes(mip));

    /// <summary>
    /// A read-only view of the same memory, so later writes show through it.
    /// </summary>
    public ReadOnlySpan<byte> GetRaw() => Pixels;

    /// <summary>The whole mip chain in memory, to be written in place.</summary>
    public Span<byte> Raw => Pixels;

    public void Apply(bool updateMips = true, bool dropCpuCopy = false)
    {
        // Read first, so that a dropped copy throws even where there is no GL.
        var data = Pixels;
        if (GraphicsDevice.HasGl && format.IsCompressed)
        {
            // Compressed levels come from memory through Realize, so updateMips has no effect on
            // this path.
            ReleaseGraphics();
            _ = Handle;
        }
        else if (GraphicsDevice.HasGl)
        {
            _ = Handle;
            // With updateMips the upload stops before level 1 and GL makes the smaller levels;
            // those in memory stay as they were.
            Upload(data, updateMips && MipCount > 1 ? 1 : MipCount);
            if (updateMips && MipCount > 1)
                GraphicsDevice.Gl.GenerateTextureMipmap(Handle);
        }
        // The device texture stays, but if it is released later, Realize can only allocate it, not
        // fill it.
        if (dropCpuCopy)
            pixels = null;
    }

    /// <summary>Copies a part of <see cref="RenderTexture.Active"/>, or of the frame, into the copy in memory.</summary>
    public unsafe void ReadPixels(Rect source, int x, int y)
    {
        var from = RenderTexture.Active ?? FrameTarget.Texture;
        // The part is cut at the right and upper edges: with a Width of 100 and x = 90, a source
        // 20 wide gives w = 10.
        int w = Math.Min((int)source.Width, Width - x), h = Math.Min((int)source.Height, Height - y);
        var target = Pixels;
        if (w <= 0 || h <= 0 || !GraphicsDevice.HasGl)
            return;
        var row = w * format.TexelBytes;
        // The device writes rows of w texels back to back, while rows in the picture are Width
        // texels apart, so they go through a block and are copied one by one.
        var block = new byte[row * h];
        fixed (byte* data = block)
            GraphicsDevice.Gl.GetTextureSubImage(from.Handle, 0, (int)source.X, (int)source.Y, 0, (uint)w, (uint)h, 1,
                (PixelFormat)format.Layout, (PixelType)format.Type, (uint)block.Length, data);
        for (var i = 0; i < h; i++)
            block.AsSpan(i * row, row).CopyTo(target[(((y + i) * Width + x) * format.TexelBytes)..]);
    }

    /// <summary>Becomes another picture of 8 bits in four channels.</summary>
    internal void Replace(int width, int height, ReadOnlySpan<byte> texels)
    {
        // The format is fixed for the life of the texture, so only texels of its layout can be
        // taken in.
        if (format.TexelBytes != 4 || format.Type != GLEnum.UnsignedByte)
            throw new NotSupportedException($"{Name}: pictures need a texture of 8 bits in four channels.");
        // The device texture has the old size and cannot be reused.
        ReleaseGraphics();
        SetSize(width, height, MipCount > 1);
        // Smaller levels that texels does not cover stay zero in memory; Apply has the device make
        // its own.
        pixels = new byte[OffsetOf(MipCount)];
        texels.CopyTo(Pixels);
        Apply();
    }

    void SetSize(int width, int height, bool mips)
    {
        (Width, Height) = (width, height);
        MipCount = mips ? FullMipCount(width, height) : 1;
    }

    private protected override void Realize()
    {
        // IsReadable is asked before Pixels, which would throw without a copy.
        var isUnpacked = format.IsCompressed && GraphicsDevice.DrawsWithProcessor && IsReadable && TexelBlocks.Knows(Pixels);
        // Unpacked blocks need plain storage of four bytes a texel, with sRGB kept where the
        // blocks had it. The handle must be set before the uploads below use it.
        SetHandle(Allocate(isUnpacked ? GlFormat.Of(Format == GraphicsFormat.Rgba_Bc7_SRGB ? GraphicsFormat.R8G8B8A8_SRGB : GraphicsFormat.R8G8B8A8_UNorm) : format, MipCount, requestedMip));
        // Shaders then read (1, 1, 1, red), so a stored 255 is opaque white.
        if (alphaOnly)
        {
            GraphicsDevice.Gl.TextureParameter(Handle, GLEnum.TextureSwizzleA, (int)GLEnum.Red);
            foreach (var channel in (ReadOnlySpan<GLEnum>)[GLEnum.TextureSwizzleR, GLEnum.TextureSwizzleG, GLEnum.TextureSwizzleB])
                GraphicsDevice.Gl.TextureParameter(Handle, channel, (int)GLEnum.One);
        }
        if (isUnpacked)
            UploadUnpacked(Pixels);
        else if (IsReadable)
            Upload(Pixels, MipCount);
    }

    unsafe void UploadUnpacked(ReadOnlySpan<byte> blocks)
    {
        // One buffer, sized for the first level, serves all levels in turn. Rented arrays may be
        // longer than asked for and hold old data.
        var texels = ArrayPool<uint>.Shared.Rent(TexelBlocks.Whole(Width) * TexelBlocks.Whole(Height));
        fixed (uint* start = texels)
            for (var mip = requestedMip; mip < MipCount; mip++)
            {
                var (w, h) = (Math.Max(Width >> mip, 1), Math.Max(Height >> mip, 1));
                TexelBlocks.Unpack(blocks.Slice(OffsetOf(mip), format.BytesOf(w, h)), w, texels);
                // Rows in the buffer are Whole(w) texels apart though only w are sent. The setting
                // belongs to the GL context, so it goes back to 0 after the loop, or later uploads
                // would read skewed rows.
                GraphicsDevice.Gl.PixelStore(PixelStoreParameter.UnpackRowLength, TexelBlocks.Whole(w));
                GraphicsDevice.Gl.TextureSubImage2D(Handle, mip - requestedMip, 0, 0, (uint)w, (uint)h, PixelFormat.Rgba, PixelType.UnsignedByte, start);
            }
        GraphicsDevice.Gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        ArrayPool<uint>.Shared.Return(texels);
    }

    /// <summary>
    /// The end, mips, is exclusive and counts levels in memory. With requestedMip 2, memory level 2
    /// goes to device level 0.
    /// </summary>
    unsafe void Upload(ReadOnlySpan<byte> data, int mips)
    {
        fixed (byte* start = data)
            for (var mip = requestedMip; mip < mips; mip++)
            {
                // The shorter side stops at 1: level 2 of an 8 x 2 picture is 2 x 1.
                var (w, h) = ((uint)Math.Max(Width >> mip, 1), (uint)Math.Max(Height >> mip, 1));
                if (format.IsCompressed)
                    GraphicsDevice.Gl.CompressedTextureSubImage2D(Handle, mip - requestedMip, 0, 0, w, h, (InternalFormat)format.Storage, (uint)format.BytesOf((int)w, (int)h), start + OffsetOf(mip));
                else
                    GraphicsDevice.Gl.TextureSubImage2D(Handle, mip - requestedMip, 0, 0, w, h, (PixelFormat)format.Layout, (PixelType)format.Type, start + OffsetOf(mip));
            }
    }

    /// <summary>Sends a part of the first level, for textures that grow piece by piece.</summary>
    internal unsafe void Upload(RectInt area)
    {
        if (!GraphicsDevice.HasGl)
            return;
        var gl = GraphicsDevice.Gl;
        // The pointer starts at the area's first texel, and a row length of Width makes GL skip
        // the rest of each row. The area must lie inside the picture.
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, Width);
        fixed (byte* start = Pixels)
            gl.TextureSubImage2D(Handle, 0, area.X, area.Y, (uint)area.Width, (uint)area.Height,
                (PixelFormat)format.Layout, (PixelType)format.Type, start + (area.Y * Width + area.X) * format.TexelBytes);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }

    /// <summary>Keeps a copy in memory.</summary>
    internal bool IsReadable => pixels != null;

    Span<byte> Pixels => pixels is { } known ? known.Span : throw new InvalidOperationException($"{Name} keeps no copy in memory.");

    Span<byte> MipBytes(int mip)
    {
        // As uint a negative level becomes a huge number, so one comparison catches both ends.
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)mip, (uint)MipCount);
        return Pixels[OffsetOf(mip)..OffsetOf(mip + 1)];
    }

    /// <summary>
    /// Sums the levels before mip; MipCount itself gives the size of the whole chain. For 4 x 4
    /// texels of four bytes, the offsets are 0, 64, 80 and, as the total, 84.
    /// </summary>
    int OffsetOf(int mip)
    {
        var offset = 0;
        for (var i = 0; i < mip; i++)
            offset += format.BytesOf(Math.Max(Width >> i, 1), Math.Max(Height >> i, 1));
        return offset;
    }

    /// <summary>
    /// Only memory is written here; Realize sends the texel when the device texture is made.
    /// </summary>
    static Texture2D Single(string name, uint texel)
    {
        var texture = new Texture2D(1, 1, GraphicsFormat.R8G8B8A8_UNorm) { Name = name };
        texture.SetPixels<uint>([texel]);
        return texture;
    }
}
