/*
 * Keeps the names of shader keywords in one place, so that code such as FinalBlit switches them by
 * field and not by loose text.
 */
namespace Halvor.Rendering;

/// <summary>Keywords that light, shadow and copies switch.</summary>
public static class ZShaderKeywordStrings
{
    /// <summary>
    /// The text must match the shaders letter for letter. Field and text can differ:
    /// AdditionalLightsPixel stands for _ADDITIONAL_LIGHTS.
    /// </summary>
    public static readonly string
        MainLightShadows = "_MAIN_LIGHT_SHADOWS",
        MainLightShadowCascades = "_MAIN_LIGHT_SHADOWS_CASCADE",
        CastingPunctualLightShadow = "_CASTING_PUNCTUAL_LIGHT_SHADOW",
        AdditionalLightsVertex = "_ADDITIONAL_LIGHTS_VERTEX",
        AdditionalLightsPixel = "_ADDITIONAL_LIGHTS",
        AdditionalLightShadows = "_ADDITIONAL_LIGHT_SHADOWS",
        SoftShadows = "_SHADOWS_SOFT",
        MixedLightingSubtractive = "_MIXED_LIGHTING_SUBTRACTIVE",
        LightmapShadowMixing = "LIGHTMAP_SHADOW_MIXING",
        ShadowsShadowMask = "SHADOWS_SHADOWMASK",
        LinearToSRGBConversion = "_LINEAR_TO_SRGB_CONVERSION";
}
