/*
 * Lists the texel formats; each but None has an entry in GlFormat.Of.
 */
namespace VeltEngine;

public enum GraphicsFormat
{
    None, R8_UNorm, R8_SRGB, R8_UInt, R8G8_UNorm, R8G8B8A8_UNorm, R8G8B8A8_SRGB, B10G11R11_UFloatPack32, R16_SFloat, R16G16_SFloat, R16G16B16A16_SFloat,
    R16_UInt, R32_UInt, R32_SFloat, R32G32_SFloat, R32G32B32A32_SFloat, Rgba_Bc7_UNorm, Rgba_Bc7_SRGB,
}
