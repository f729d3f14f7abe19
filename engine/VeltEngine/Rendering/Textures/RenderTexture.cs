/*
 * Owns up to two GL textures, one for colour and one for depth, laid out by a descriptor. Setting
 * the descriptor only works out size, format and levels; the GL textures are made by Realize, on
 * Create or when a handle is first read. From then on the descriptor is locked until a release.
 * Temporary textures come from RenderTexturePool and go back to it.
 */
namespace VeltEngine;

/// <summary>A texture to draw into, with a colour part, a depth part, or both.</summary>
public sealed class RenderTexture : Texture
{
    RenderTextureDescriptor descriptor;
    uint depth;

    public RenderTexture(RenderTextureDescriptor d) => Descriptor = d;

    public RenderTextureDescriptor Descriptor
    {
        get => descriptor;
        set
        {
            if (IsCreated)
                throw new InvalidOperationException($"{Name} is in use; release it before it changes.");
            if (value.Width < 1 || value.Height < 1)
                throw new ArgumentException($"A render texture of {value.Width} x {value.Height} has no texels.");
            // The descriptor stays as it was requested, while Format is what gets stored: R8_UInt
            // with RandomWrite is kept as R32_UInt. The pool compares requests, not stored
            // formats.
            descriptor = value;
            (Width, Height, Format) = (value.Width, value.Height, StoredFormat(value));
            Dimension = value.Dimension == TextureDimension.None ? TextureDimension.Tex2D : value.Dimension;
            Slices = Dimension switch { TextureDimension.Cube => 6, TextureDimension.Tex2D => 1, _ => Math.Max(value.Slices, 1) };
            // Needs Width and Height from above. A texture of 256 x 64 has 9 levels at most: a
            // request for 20 gives 9, one for 3 gives 3, and 0 gives all 9.
            MipCount = !value.Mips ? 1 : value.MipCount > 0 ? Math.Min(value.MipCount, FullMipCount(Width, Height)) : FullMipCount(Width, Height);
            Wrap = TextureWrap.Clamp;
        }
    }

    public bool IsCreated { get; private set; }

    /// <summary>Where <see cref="Texture2D.ReadPixels"/> reads and immediate draws go; null means the frame.</summary>
    public static RenderTexture? Active
    {
        get;
        set
        {
            field = value;
            RenderTargets.Bind(value is null ? RenderTargetId.CameraTarget : value);
        }
    }

    internal bool HasColor => Format != GraphicsFormat.None;
    internal bool HasDepth => descriptor.DepthBits > 0;

    /// <summary>The depth part, 0 where there is none.</summary>
    internal uint DepthHandle
    {
        get
        {
            // Reading Handle runs Realize if the texture does not exist yet, and that fills depth.
            _ = Handle;
            return depth;
        }
    }

    public bool Create()
    {
        // Set here as well as in Realize, which does not run while there is no device.
        IsCreated = true;
        _ = Handle;
        return true;
    }

    public new void Release() => ReleaseGraphics();

    public void GenerateMips()
    {
        if (GraphicsDevice.HasGl && MipCount > 1 && HasColor)
            GraphicsDevice.Gl.GenerateTextureMipmap(Handle);
    }

    public static RenderTexture GetTemporary(RenderTextureDescriptor d) => RenderTexturePool.Rent(d);
    public static void ReleaseTemporary(RenderTexture t) => RenderTexturePool.Return(t);

    private protected override void Realize()
    {
        IsCreated = true;
        // Beside a colour part the depth has a single level. Alone it gets all levels, and its GL
        // texture serves as the handle too.
        if (HasDepth)
            depth = Allocate(descriptor.DepthBits <= 16 ? GlFormat.Depth16 : GlFormat.Depth32Stencil8, HasColor ? 1 : MipCount);
        SetHandle(HasColor ? Allocate(GlFormat.Of(Format), MipCount) : depth);
    }

    private protected override void ReleaseGraphics()
    {
        IsCreated = false;
        // Without a colour part, depth and handle are the same GL texture, which the base class
        // deletes; only a separate one is deleted here.
        if (depth != 0 && HasColor)
        {
            Framebuffers.Forget(depth);
            TextureUnits.Forget(depth);
            GraphicsDevice.Gl.DeleteTexture(depth);
        }
        depth = 0;
        // Deletes the handle and takes the bytes of both parts off MemoryInUse.
        base.ReleaseGraphics();
    }

    /// <summary>Atomics exist only on 32-bit images, and an sRGB request turns the plain 8-bit format into its sRGB form.</summary>
    static GraphicsFormat StoredFormat(in RenderTextureDescriptor d) => d.Format switch
    {
        GraphicsFormat.None when d.DepthBits == 0 => GraphicsFormat.R8G8B8A8_UNorm,
        GraphicsFormat.R8_UInt when d.RandomWrite => GraphicsFormat.R32_UInt,
        GraphicsFormat.R8G8B8A8_UNorm when d.Srgb => GraphicsFormat.R8G8B8A8_SRGB,
        _ => d.Format,
    };
}
