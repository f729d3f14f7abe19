/*
 * A default value is all zeros, including size and samples, so fill in what you need before
 * creating a RenderTexture.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public struct RenderTextureDescriptor
{
    public int Width, Height, Slices, MipCount, Samples, DepthBits;
    public GraphicsFormat Format;
    public TextureDimension Dimension;
    public bool Srgb, Mips, AutoMips, RandomWrite, ShadowCompare, Memoryless, BindMultisample, DynamicScale;
}
