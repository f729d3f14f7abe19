using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Memory that the device reads while processors write to it. Its thirds take turns, so that no frame writes what an earlier one still draws.</summary>
static unsafe class VertexMemory
{
    const int Thirds = 3, Smallest = 1 << 20;

    /// <summary>Where shaders find its rows of four floats, beyond the units of materials.</summary>
    public const int TextureUnit = 32;

    /// <summary>The same for processors that draw: with a texture they would compile a program anew for each way in which others before it look at theirs.</summary>
    public const int ImageUnit = 7;

    static readonly DeviceFence[] fences = new DeviceFence[Thirds];
    static byte* start;
    static nint third, used;
    static uint rows;
    static int turn, frame = -1, stamp;

    public static uint Handle { get; private set; }

    /// <summary>Offsets are good for as long as this stays the same.</summary>
    public static int Stamp
    {
        get
        {
            if (frame != Time.FrameCount)
                BeginFrame();
            return stamp;
        }
    }

    /// <summary>The next so many bytes are taken without a new buffer.</summary>
    public static void Ensure(nint bytes)
    {
        _ = Stamp;
        if (used + bytes > third)
            Grow(used + bytes);
    }

    /// <summary>Room for so many bytes, counted from the start of the buffer.</summary>
    public static nint Take(nint bytes)
    {
        Ensure(bytes);
        var offset = turn * third + used;
        used += bytes;
        return offset;
    }

    /// <summary>Room for so many of a size, counted in whole ones: vertex arrays that always begin with the buffer stay as they are, and so do the programs that drivers make for them.</summary>
    public static nint Take(int count, int size) => (Take((count + 1) * size) + size - 1) / size * size;

    public static float* At(nint offset) => (float*)(start + offset);

    static void BeginFrame()
    {
        if (start != null)
            fences[turn].Set();
        (frame, used, turn) = (Time.FrameCount, 0, (turn + 1) % Thirds);
        stamp++;
        fences[turn].Wait();
    }

    /// <summary>GL keeps the old buffer for what was drawn from it; what was only prepared in it must be prepared again.</summary>
    static void Grow(nint needed)
    {
        const MapBufferAccessMask access = MapBufferAccessMask.WriteBit | MapBufferAccessMask.PersistentBit | MapBufferAccessMask.CoherentBit;
        var gl = GraphicsDevice.Gl;
        if (Handle != 0)
        {
            gl.DeleteTexture(rows);
            gl.DeleteBuffer(Handle);
        }
        third = Math.Max(Smallest, (nint)System.Numerics.BitOperations.RoundUpToPowerOf2((nuint)needed));
        var bytes = (nuint)(third * Thirds);
        gl.CreateBuffers(1, out uint buffer);
        gl.NamedBufferStorage(buffer, bytes, null, (BufferStorageMask)access);
        start = (byte*)gl.MapNamedBufferRange(buffer, 0, bytes, access);
        Handle = buffer;
        gl.CreateTextures(TextureTarget.TextureBuffer, 1, out rows);
        gl.TextureBuffer(rows, SizedInternalFormat.Rgba32f, buffer);
        gl.BindTextureUnit(TextureUnit, rows);
        gl.BindImageTexture(ImageUnit, rows, 0, false, 0, BufferAccessARB.ReadOnly, InternalFormat.Rgba32f);
        used = 0;
        stamp++;
    }
}
