using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Anything that shaders can sample. The GL texture is made when it is first needed.</summary>
public abstract class Texture : VeltObject
{
    // Weak, so that textures nobody uses can be found and destroyed.
    static readonly ConditionalWeakTable<Texture, object?> loaded = [];

    uint handle;
    long bytes;

    public int Width { get; protected set; }
    public int Height { get; protected set; }
    public int MipCount { get; protected set; } = 1;
    public int AnisoLevel { get; set; } = 1;
    public float MipBias { get; set; }
    public TextureDimension Dimension { get; protected set; } = TextureDimension.Tex2D;
    public GraphicsFormat Format { get; protected set; }
    public FilterMode Filter { get; set; } = FilterMode.Bilinear;
    public TextureWrap Wrap { get; set; }

    /// <summary>Bytes of all textures on the graphics device.</summary>
    public static long MemoryInUse { get; private set; }
    /// <summary>All textures are resident at once, so none is ever on its way.</summary>
    public static int StreamingLoading => 0;
    public static IEnumerable<Texture> Loaded => loaded.Select(entry => entry.Key);

    /// <summary>Slices of an array or a volume, 6 for a cube.</summary>
    internal int Slices { get; private protected set; } = 1;

    /// <summary>The part that a shader samples by default, 0 where there is none.</summary>
    internal uint Handle
    {
        get
        {
            if (handle == 0 && GraphicsDevice.HasGl)
                Realize();
            return handle;
        }
    }

    /// <summary>The GL texture exists.</summary>
    internal bool IsRealized => handle != 0;

    /// <summary>Makes the GL texture and gives it the data that is kept in memory.</summary>
    private protected abstract void Realize();

    /// <param name="first">The finest level that is kept on the device.</param>
    private protected uint Allocate(GlFormat format, int mips, int first = 0)
    {
        var gl = GraphicsDevice.Gl;
        gl.CreateTextures((TextureTarget)GlTarget, 1, out uint texture);
        var storage = (SizedInternalFormat)format.Storage;
        if (Dimension is TextureDimension.Tex2DArray or TextureDimension.Tex3D)
            gl.TextureStorage3D(texture, (uint)mips, storage, (uint)Width, (uint)Height, (uint)Slices);
        else
            gl.TextureStorage2D(texture, (uint)(mips - first), storage, (uint)Math.Max(Width >> first, 1), (uint)Math.Max(Height >> first, 1));
        if (format.IsInteger)
        {
            // GL gives nothing between whole numbers, and shaders that write into a texture use it without a sampler.
            gl.TextureParameter(texture, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
            gl.TextureParameter(texture, TextureParameterName.TextureMagFilter, (int)GLEnum.Nearest);
        }
        Account(SizeOf(format, mips, first));
        return texture;
    }

    private protected void SetHandle(uint texture) => handle = texture;

    internal GLEnum GlTarget => Dimension switch
    {
        TextureDimension.Tex2DArray => GLEnum.Texture2DArray,
        TextureDimension.Tex3D => GLEnum.Texture3D,
        TextureDimension.Cube => GLEnum.TextureCubeMap,
        _ => GLEnum.Texture2D,
    };

    /// <summary>Gives the graphics memory back; the next use makes it again.</summary>
    private protected virtual void ReleaseGraphics()
    {
        if (handle == 0)
            return;
        Framebuffers.Forget(handle);
        RenderTargets.LookAgain();
        TextureUnits.Forget(handle);
        GraphicsDevice.Gl.DeleteTexture(handle);
        handle = 0;
        MemoryInUse -= bytes;
        bytes = 0;
        loaded.Remove(this);
    }

    internal override void Release() => ReleaseGraphics();

    internal static int FullMipCount(int width, int height) => int.Log2(Math.Max(width, height)) + 1;

    void Account(long size)
    {
        bytes += size;
        MemoryInUse += size;
        loaded.TryAdd(this, null);
    }

    long SizeOf(GlFormat format, int mips, int first)
    {
        var size = 0L;
        for (var mip = first; mip < mips; mip++)
            size += (long)format.BytesOf(Math.Max(Width >> mip, 1), Math.Max(Height >> mip, 1)) * Slices;
        return size;
    }
}
