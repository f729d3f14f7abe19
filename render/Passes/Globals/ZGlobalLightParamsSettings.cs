/*
 * Holds values that ZGlobalParamsPass sends to the shaders in groups, each by a method of its own.
 * A change here shows only after the method for its group has run again. The RL values are a
 * fallback: one that ZEnvRimVolume overrides is not taken from here.
 */
namespace Halvor.Rendering;

/// <summary>How the scene's surfaces take its light. RL is the light along the rims of characters.</summary>
[Serializable]
public sealed class ZGlobalLightParamsSettings
{
    public Color minMobileEnvColor = new(0.07f, 0.07f, 0.07f);
    public float RL_Threshold, RL_Intensity, RL_BaseReflectFraction, RL_GroundAttenuation, RL_BacklightAttenuation, RL_ZenithAttenuation, RL_Exponent;
    public Color RL_LightColor;
    public float waterSpecularAttenuation = 0.5f, oceanSpecularAttenuation = 0.5f, oceanSpecularGlossness = 0.4f;
    public Color quadPC_FogColor = Color.White, quadPC_oceanFoamColor = Color.White;
    /// <summary>
    /// ZGlobalParamsPass sends 16 colours. Further ones are ignored, and a shorter array leaves its
    /// last entries as they were.
    /// </summary>
    public Color[] terrainFarColors = new Color[16];
    public Color plantShadowColor, shadowColor, envShadowColor = Color.White, envRimColor = Color.White;
    public float targetEmissionStrength = 0.3f, emissionStartCross = 200, emissionEndCross = 100, exposure, skyColorOverride = 0.5f, specularOverride = 0.2f,
        overrideThreshold = 30;
    public Vector4 metaSpecularOverrideParams = new(0, 0, 0, 1), noMetaSpecularOverrideParams = new(0, 0, 0, 1), metaIBMSpecularParams = new(0.2f, 0.2f, 0.2f, 1.5f);
    public Color metaIBMSpecularMultiParams = Color.White;
    public bool EnableRealtimeBake;
    public float MaxLightIntensity = 2;
}
