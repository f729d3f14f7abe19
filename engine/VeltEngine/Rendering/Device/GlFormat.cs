/*
 * Maps the engine's formats to the storage, layout and type that GL wants for a texture. One Of
 * turns a TextureFormat into a GraphicsFormat, and the other turns that into the GL names and the
 * bytes of a texel. Depth formats stand apart as fixed values, because GraphicsFormat has none.
 */
using Silk.NET.OpenGL;
using static VeltEngine.GraphicsFormat;

namespace VeltEngine;

/// <summary>How GL names a format: its storage, and the layout of texels in memory.</summary>
internal readonly record struct GlFormat(GLEnum Storage, GLEnum Layout, GLEnum Type, int TexelBytes)
{
    /// <summary>Texels come in blocks of 4 x 4, which take 16 bytes.</summary>
    public bool IsCompressed => TexelBytes == 0;

    /// <summary>
    /// A block counts in full even where the picture covers only part of it: 5 x 3 texels take 2 x
    /// 1 blocks, so 32 bytes. Rows have no padding, which goes with the alignment of 1 that
    /// StartOpenGL sets. The size must fit an int.
    /// </summary>
    public int BytesOf(int width, int height) => IsCompressed ? (width + 3) / 4 * ((height + 3) / 4) * 16 : width * height * TexelBytes;

    /// <summary>
    /// One layout is enough to test, as the integer formats in the table below have a single
    /// channel.
    /// </summary>
    public bool IsInteger => Layout == GLEnum.RedInteger;

    public static readonly GlFormat Depth16 = new(GLEnum.DepthComponent16, GLEnum.DepthComponent, GLEnum.UnsignedShort, 2);
    /// <summary>How depth is read back.</summary>
    public static readonly GlFormat Depth32 = new(GLEnum.DepthComponent32f, GLEnum.DepthComponent, GLEnum.Float, 4);
    /// <summary>
    /// Four bytes of depth, then a word with the stencil in its low 8 bits.
    /// </summary>
    public static readonly GlFormat Depth32Stencil8 = new(GLEnum.Depth32fStencil8, GLEnum.DepthStencil, GLEnum.Float32UnsignedInt248Rev, 8);

    /// <summary>
    /// None throws, which is why Supports answers for it before it asks here.
    /// </summary>
    public static GlFormat Of(GraphicsFormat f) => f switch
    {
        // GL has no sRGB format of one channel; the values are kept as they are.
        R8_UNorm or R8_SRGB => new(GLEnum.R8, GLEnum.Red, GLEnum.UnsignedByte, 1),
        R8_UInt => new(GLEnum.R8ui, GLEnum.RedInteger, GLEnum.UnsignedByte, 1),
        R8G8_UNorm => new(GLEnum.RG8, GLEnum.RG, GLEnum.UnsignedByte, 2),
        R8G8B8A8_UNorm => new(GLEnum.Rgba8, GLEnum.Rgba, GLEnum.UnsignedByte, 4),
        R8G8B8A8_SRGB => new(GLEnum.Srgb8Alpha8, GLEnum.Rgba, GLEnum.UnsignedByte, 4),
        B10G11R11_UFloatPack32 => new(GLEnum.R11fG11fB10f, GLEnum.Rgb, GLEnum.UnsignedInt10f11f11fRev, 4),
        R16_SFloat => new(GLEnum.R16f, GLEnum.Red, GLEnum.HalfFloat, 2),
        R16G16_SFloat => new(GLEnum.RG16f, GLEnum.RG, GLEnum.HalfFloat, 4),
        R16G16B16A16_SFloat => new(GLEnum.Rgba16f, GLEnum.Rgba, GLEnum.HalfFloat, 8),
        R16_UInt => new(GLEnum.R16ui, GLEnum.RedInteger, GLEnum.UnsignedShort, 2),
        R32_UInt => new(GLEnum.R32ui, GLEnum.RedInteger, GLEnum.UnsignedInt, 4),
        R32_SFloat => new(GLEnum.R32f, GLEnum.Red, GLEnum.Float, 4),
        R32G32_SFloat => new(GLEnum.RG32f, GLEnum.RG, GLEnum.Float, 8),
        R32G32B32A32_SFloat => new(GLEnum.Rgba32f, GLEnum.Rgba, GLEnum.Float, 16),
        Rgba_Bc7_UNorm => new(GLEnum.CompressedRgbaBptcUnorm, GLEnum.CompressedRgbaBptcUnorm, 0, 0),
        Rgba_Bc7_SRGB => new(GLEnum.CompressedSrgbAlphaBptcUnorm, GLEnum.CompressedSrgbAlphaBptcUnorm, 0, 0),
        _ => throw new NotSupportedException($"Textures of format {f} cannot be made."),
    };

    /// <summary>
    /// Only RGBA32 and the compressed formats heed linear. Whatever is not listed becomes BC7.
    /// </summary>
    public static GraphicsFormat Of(TextureFormat f, bool linear) => f switch
    {
        TextureFormat.Alpha8 or TextureFormat.R8 => R8_UNorm,
        TextureFormat.RG16 => R8G8_UNorm,
        TextureFormat.RGBA32 => linear ? R8G8B8A8_UNorm : R8G8B8A8_SRGB,
        TextureFormat.RHalf => R16_SFloat,
        TextureFormat.RGHalf => R16G16_SFloat,
        TextureFormat.RGBAHalf => R16G16B16A16_SFloat,
        TextureFormat.RFloat => R32_SFloat,
        TextureFormat.RGFloat => R32G32_SFloat,
        TextureFormat.RGBAFloat => R32G32B32A32_SFloat,
        _ => linear ? Rgba_Bc7_UNorm : Rgba_Bc7_SRGB,
    };
}
