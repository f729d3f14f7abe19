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
}
