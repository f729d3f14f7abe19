using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>What is drawn into at the moment, and the temporary textures that go by a property's name.</summary>
internal static class RenderTargets
{
    readonly record struct Bound(Texture? Texture, int Mip, int Slice);

    static readonly Bound[] colors = new Bound[Framebuffers.MaxColors], next = new Bound[Framebuffers.MaxColors];
    static readonly Dictionary<int, RenderTexture> temporaries = [];
    static int colorCount;
    static Bound depth;
    static uint framebuffer;
    static bool framebufferIsStale = true;

    /// <summary>The flags' third bit means the stencil part, though it bears no name.</summary>
    public const ClearFlag Stencil = (ClearFlag)4, DepthAndStencil = ClearFlag.Depth | Stencil;

    /// <summary>Pixels that draws and clears are limited to.</summary>
    public static RectInt Viewport { get; private set; }

    public static void Bind(RenderTargetId target) => Bind([target], target);

    /// <summary>Of each texture only the part that is asked for is attached: colour for colours, depth for depth.</summary>
    public static void Bind(ReadOnlySpan<RenderTargetId> colorIds, RenderTargetId depthId)
    {
        for (var i = 0; i < colorIds.Length; i++)
            next[i] = Resolve(colorIds[i], colors[i]);
        var nextDepth = Resolve(depthId, depth);
        if (colorIds.Length == colorCount && nextDepth == depth && next.AsSpan(0, colorCount).SequenceEqual(colors.AsSpan(0, colorCount)))
        {
            ResetViewport();
            return;
        }
        FinishMips();
        next.CopyTo(colors, 0);
        colorCount = colorIds.Length;
        depth = nextDepth;
        framebufferIsStale = true;
        ResetViewport();
    }

    public static void SetViewport(RectInt pixels)
    {
        Viewport = pixels;
        if (GraphicsDevice.HasGl)
            GraphicsDevice.Gl.Viewport(pixels.X, pixels.Y, (uint)Math.Max(pixels.Width, 0), (uint)Math.Max(pixels.Height, 0));
    }

    /// <summary>Some drivers learn of a new size of the window only from this. The next draw goes to the bound textures again.</summary>
    public static void BindWindow()
    {
        framebufferIsStale = true;
        GraphicsDevice.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
    }

    /// <summary>A texture was released. If it is bound and used again, it is another one for GL.</summary>
    public static void LookAgain() => framebufferIsStale = true;

    /// <summary>Makes GL draw into the bound textures; called before every draw and clear.</summary>
    public static void Activate()
    {
        if (framebufferIsStale)
        {
            Span<Attachment> parts = stackalloc Attachment[colorCount];
            for (var i = 0; i < colorCount; i++)
                parts[i] = ColorPart(colors[i]);
            framebuffer = Framebuffers.Get(parts, DepthPart(depth));
            framebufferIsStale = false;
            GraphicsDevice.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        }
    }

    /// <summary>Clears inside the viewport only: textures are shared by tiles that are cleared one by one.</summary>
    public static void Clear(ClearFlag what, Color color, float depthValue, int stencil)
    {
        if (!GraphicsDevice.HasGl)
            return;
        var gl = GraphicsDevice.Gl;
        Activate();
        GlState.AllowWrites();
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(Viewport.X, Viewport.Y, (uint)Viewport.Width, (uint)Viewport.Height);
        if ((what & ClearFlag.Color) != 0)
            for (var i = 0; i < colorCount; i++)
                ClearColor(i, color);
        var part = DepthPart(depth);
        if (part.Texture != 0)
        {
            var clearDepth = (what & ClearFlag.Depth) != 0;
            var clearStencil = (what & Stencil) != 0 && part.HasStencil;
            if (clearDepth && clearStencil)
                gl.ClearNamedFramebuffer(framebuffer, GLEnum.DepthStencil, 0, depthValue, stencil);
            else if (clearDepth)
                gl.ClearNamedFramebuffer(framebuffer, GLEnum.Depth, 0, in depthValue);
            else if (clearStencil)
                gl.ClearNamedFramebuffer(framebuffer, GLEnum.Stencil, 0, in stencil);
        }
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>True when a texture that a shader is about to read is drawn into as well.</summary>
    public static bool IsAttached(Texture texture)
    {
        for (var i = 0; i < colorCount; i++)
            if (ReferenceEquals(colors[i].Texture, texture))
                return true;
        return ReferenceEquals(depth.Texture, texture);
    }

    /// <summary>The texture that an id means now; null for none.</summary>
    public static Texture? TextureOf(RenderTargetId id) => Resolve(id, colors[0]).Texture;

    /// <summary>How many are taken at the moment.</summary>
    public static int TemporaryCount => temporaries.Count;

    public static RenderTexture GetTemporary(int id, in RenderTextureDescriptor d, FilterMode filter)
    {
        if (temporaries.Remove(id, out var old))
            RenderTexturePool.Return(old);
        var texture = RenderTexturePool.Rent(d);
        texture.Name = PropertyNames.Of(id);
        texture.Filter = filter;
        temporaries[id] = texture;
        Shader.SetGlobalTexture(id, texture);
        return texture;
    }

    public static void ReleaseTemporary(int id)
    {
        if (!temporaries.Remove(id, out var texture))
        {
            if (unbalanced.Add(id))
                EngineConsole.LogWarning($"Temporary texture {PropertyNames.Of(id)} is released but was not taken.");
            return;
        }
        if (ReferenceEquals(Shader.Globals.GetTexture(id), texture))
            Shader.SetGlobalTexture(id, null);
        RenderTexturePool.Return(texture);
    }
    static readonly HashSet<int> unbalanced = [];

    static Bound Resolve(RenderTargetId id, Bound active) => id.Kind switch
    {
        RenderTargetId.Source.Texture => new Bound(id.Texture, id.Mip, id.Slice),
        RenderTargetId.Source.Camera => new Bound(FrameTarget.Texture, 0, 0),
        RenderTargetId.Source.Active => active,
        RenderTargetId.Source.Name => new Bound(temporaries.GetValueOrDefault(id.NameId) ?? Shader.Globals.GetTexture(id.NameId), id.Mip, id.Slice),
        _ => default,
    };

    static Attachment ColorPart(Bound bound) => bound.Texture switch
    {
        null or RenderTexture { HasColor: false } => default,
        var texture => new Attachment(texture.Handle, bound.Mip, SliceOf(bound)),
    };

    static Attachment DepthPart(Bound bound) => bound.Texture is RenderTexture { HasDepth: true } texture
        ? new Attachment(texture.DepthHandle, texture.HasColor ? 0 : bound.Mip, SliceOf(bound), texture.Descriptor.DepthBits > 16)
        : default;

    static int SliceOf(Bound bound) => bound.Texture!.Dimension == TextureDimension.Tex2D ? RenderTargetId.AllSlices : bound.Slice;

    static void ResetViewport()
    {
        var bound = colorCount > 0 && colors[0].Texture != null ? colors[0] : depth;
        SetViewport(bound.Texture is { } texture
            ? new RectInt(0, 0, Math.Max(texture.Width >> bound.Mip, 1), Math.Max(texture.Height >> bound.Mip, 1))
            : default);
    }

    static void ClearColor(int i, Color color)
    {
        var gl = GraphicsDevice.Gl;
        if (colors[i].Texture is not { } texture || ColorPart(colors[i]).Texture == 0)
            return;
        if (GlFormat.Of(texture.Format).IsInteger)
            gl.ClearNamedFramebuffer(framebuffer, GLEnum.Color, i, [(uint)color.R, (uint)color.G, (uint)color.B, (uint)color.A]);
        else
            gl.ClearNamedFramebuffer(framebuffer, GLEnum.Color, i, [color.R, color.G, color.B, color.A]);
    }

    static void FinishMips()
    {
        for (var i = 0; i < colorCount; i++)
            if (colors[i].Texture is RenderTexture { Descriptor.AutoMips: true, IsRealized: true } texture)
                texture.GenerateMips();
    }
}
