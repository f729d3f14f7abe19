namespace VeltEngine;

/// <summary>
/// What a render texture consists of. Up to 16 depth bits give plain depth, more give depth with stencil; no format means
/// depth only. Samples, on-chip memory and dynamic scale are accepted and have no effect.
/// </summary>
public record struct RenderTextureDescriptor
{
    public int Width, Height, Slices, MipCount, Samples, DepthBits;
    public GraphicsFormat Format;
    public TextureDimension Dimension;
    public bool Srgb, Mips, AutoMips, RandomWrite, ShadowCompare, Memoryless, BindMultisample, DynamicScale;

    /// <summary>A picture of the same kind with sides so many times shorter.</summary>
    public readonly RenderTextureDescriptor Smaller(int times) => this with { Width = Math.Max(Width / times, 1), Height = Math.Max(Height / times, 1) };
}
