/*
 * Tables of field names that FieldMap compiles into copies between a configuration and other
 * objects. FarshoreEnvVolumeProxy builds a copy each way from the lists it uses, the way back by
 * swapping the halves of an entry. The names are looked up as text, with upper and lower case
 * counting, so the compiler cannot check them, and one that either side lacks makes the building
 * throw. A field renamed on either side has to be renamed here too, odd spellings included.
 */
namespace Halvor.Rendering;

/// <summary>
/// Which fields of a <see cref="FarshoreEnvConfig"/> belong together, and where each goes. "a&gt;b" is called b over there; all others have one name.
/// </summary>
public static class EnvFields
{
    /// <summary>
    /// Written to ZFarshoreWeatherParamsVolume. The two colours need a pair only because the volume
    /// spells Sunlight and Skylight with a small l; creatureSkyight_LowLightIntensity is spelled so
    /// on both sides.
    /// </summary>
    public static readonly string[] Creature =
    [
        "creatureSunLightColor>creatureSunlightColor", "creatureSkyLightColor>creatureSkylightColor", "creatureSunlightColorIntensity",
        "creatureSunlight_LowLightIntensity", "creatureSunlight_ToonIntensityScale", "creatureSunlight_ToonSaturationScale", "creatureSkylightColorIntensity",
        "creatureSkyight_LowLightIntensity", "creatureSkylight_ToonIntensityScale", "creatureSkylight_ToonSaturationScale", "creaturePointlightColorIntensity",
    ];

    /// <summary>
    /// Goes to the same component as Creature. In sunShadowStrength&gt;shadowStrength the first
    /// half is the field of the configuration and the second that of the volume; a lone name serves
    /// for both.
    /// </summary>
    public static readonly string[] Lighting =
    [
        "lightColor", "sunIntensity", "sunShadowStrength>shadowStrength", "emissionInt", "matExposure", "roughnessOffset", "specularOffset", "parallaxFogDarkColor",
        "parallaxFogLightColor", "plantShadowColor", "weatherRimColor", "waterSpecularAttenuation", "oceanSpecularAttenuation", "oceanSpecularGlossness",
        "quadPC_FogColor", "quadPC_oceanFoamColor",
    ];

    /// <summary>
    /// For ZStageShadowVolume, whose names start with a capital. As the lookup heeds case, even
    /// that difference needs a pair.
    /// </summary>
    public static readonly string[] StageShadow =
    [
        "stageSahdowThreshold>StageShadowThreshold", "stageShadowNearColorHSV>StageShadowNearColorHSV", "stageShadowFarColorHSV>StageShadowFarColorHSV",
        "stageShadowDistance>StageShadowDistance", "stageShadowNearWeight>StageShadowNearWeight", "stageShadowFarWeight>StageShadowFarWeight",
    ];

    public static readonly string[] LensFlare = ["lensflareIntensity>intensity", "lensflareScale>scale"];

    public static readonly string[] Corners = ["aoColor>ssaoColor"];

    /// <summary>
    /// skyColor with a small s is the ambient light; SkyColor in SkyProperties is another field.
    /// </summary>
    public static readonly string[] Ambient = ["skyColor>ambientSkyColor", "skyIntensity>ambientSkyIntensity"];

    /// <summary>
    /// For ZPostFogVolume. startDistance and fogDistanceStart are two different fields; the first
    /// arrives as fogStartDistance. skyFogParams is left out because its two parts feed two
    /// parameters, which a list of names cannot express, so the proxy copies them by hand.
    /// </summary>
    public static readonly string[] Fog =
    [
        "fogDensity", "fogHeightFallOff>fogHeightFalloff", "fogHeight", "fogDensitySecond>secFogDensity", "fogHeightFalloffSecond>secFogHeightFalloff",
        "fogHeightSecond>secFogHeight", "fogInscatteringColor", "fogMaxOpacity", "startDistance>fogStartDistance",
        "directionalInscatteringExponent>fogDirectionalInscatteringExponent", "directionalInscatteringStartDistance>fogDirectionalInscatteringStartDistance",
        "directionalInscatteringColor>fogDirectionalInscatteringColor", "fogDistanceStart", "fogDistanceRange", "fogDistanceDensity", "fogDistanceGradient",
        "fogDistanceScreenGradient", "fogDistanceInscatteringColor", "mobileDistanceFogStart", "mobileDistanceExp", "mobileDistanceFogColor", "mobileSkyFogDensity",
        "mobileSkyFogExp",
    ];

    /// <summary>
    /// Lone names, so both sides must call the fields alike. Switches and textures are among them:
    /// FieldMap.Copy takes them, but FieldMap.Blend can mix only float, Color and vectors and would
    /// throw while it is built.
    /// </summary>
    public static readonly string[] Rain =
    [
        "EnableRain", "RainColor", "RainScale", "RainSpeed", "RainContrast", "RainDev", "NormalBlendMin", "NormalBlendMax", "NormalBlendIntensity", "NoiseNormalMap", "NoiseNormaIntensity",
        "NoiseNormaTiling", "EnableSplash", "SplashTexture", "Splash_Intensity", "Splash_UVTiling", "EnablePostRain", "PostRainTexture", "Splash2Texture", "GradientOffset_EdgeBlur",
        "GradientOffset_Threshold", "Param", "Param1_FlowValue", "Param2_FlowValue", "Param_1", "Param_5", "Param_6", "Flow_Param1", "Flow_Param2", "SceneHeightMap", "MinPos", "HeightMapSize", "HeightBias",
    ];

    public static readonly string[] CloudShadow =
    [
        "cloudShadowSpeedX", "cloudShadowSpeedY", "cloudShadowScale", "cloudShadowIntensity", "cloudShadowContrast", "cloudShadowBottomUp", "cloudShadowBlendContrast",
        "cloudShadowBlendDistance", "cloudShadowNoiseStrength", "cloudShadowNoiseScale", "cloudShadowNoiseSpeedX", "cloudShadowNoiseSpeedY",
    ];

    /// <summary>
    /// For ZVignetteVolume. The starts and ends of the top and bottom range are not listed, since
    /// each pair becomes one Vector2 there; the proxy's vignette methods join and split them.
    /// </summary>
    public static readonly string[] Vignette =
    [
        "vignetteCenterStart>centerSmooth", "vignetteCenterRange>centerRange", "vignetteTopRotateSensitivity>topRotateSensitivity", "vignetteTopWrap>topWrap",
        "vignetteTopCrossParam>topCrossParam", "vignetteBottomRotateSensitivity>bottomRotateSensitivity", "vignetteBottomWrap>bottomWrap",
        "vignetteBottomCrossParam>bottomCrossParam", "vignetteBottomBlendMethod>bottomMultiToScreenBlend", "vignetteTopFrontColor>topFrontColor",
        "vignetteTopBackColor>topBackColor", "vignetteBottomFrontColor>bottomFrontColor", "vignetteBottomBackColor>bottomBackColor",
    ];

    /// <summary>Of the sky, with the names that its shader gives them.</summary>
    public static readonly string[] SkyProperties =
    [
        "PrimaryLightTransition", "SkyDarkening", "ZenithColor>Zenith_Color", "SkyColor>Sky_Color", "HorizonBrightness>Horizon_Brightness",
        "HorizonAreaContrast>HorizonArea_Contrast", "HorizonReduceShadowSide>Horizon_ReduceShadowSide", "SunSideHardness>SunSide_Hardness",
        "SunSideRadius>SunSide_Radius", "SunSideBrightness>SunSide_Brightness", "SunLightAreaHardnessCurve>SunLightArea_Hardness",
        "SunLightAreaRadius>SunLightArea_Radius", "SunLigthAreaMaskDistortionScale>SunLightAreaMask_DistortionScale", "ShadowSideColor>ShadowSide_Color",
        "ShadowSideHardness>ShadowSide_Hardness", "ShadiwSideRadius>ShadowSide_Radius", "SunDiskColor>SunDisk_Color", "DaytimeNight>DayTime0_Night1",
        "SkySphereContrast>SkySphere_Contrast", "MoonOpacity>Moon_Opacity", "CloudColorFront>CloudColor_Front", "CloudColorMiddle>CloudColor_Middle",
        "CloudColorShadow>CloudColor_Shadow", "CloudsBrightnessSunSide>Clouds_Brightness_SunSide", "CloudsSaturation>Clouds_Saturation01",
        "MoonLightAreaMaskDistortionScale>MoonLightAreaMask_DistortionScale", "SunMoonLightBrightness>SunMoonLight_Brightness", "VertexNormalFlipTiming",
        "CloudShadingStepBalanceSunSide>CloudShading_StepBalance_SunSide", "CloudShadingStepBalanceShadowSide>CloudShading_StepBalance_ShadowSide",
        "CloudShadingContrastShadowSide>CloudShading_Contrast_ShadowSide", "SunDiskBrightness>SunDisk_Brightness", "SkyBottom>SkyBottom_Color",
        "SkyBottomAreaContrast>SkyBottomArea_Contrast", "HorizonColorHigh>Horizon_Color_High", "HorizonColorLow>Horizon_Color_Low",
        "HorizonColorMiddle>Horizon_Color_Middle", "HorizonColorShift>Horizon_ColorShift", "HorizonAddSunSide>Horizon_AddSunSide",
        "SkyBottomReduceShadowSide>SkyBottom_ReduceShadowSide", "SunSideColorInside>SunSide_Color_Inside", "SunSideOutSide>SunSide_Color_Outside",
        "RingBrightness>Ring_Brightness", "SkyColorRefrectionAreaContrast>SkyColor_ReflectionArea_Contrast", "SkyColorRefrectionScale>SkyColor_Reflection_Scale",
    ];

    /// <summary>
    /// Keeps the half before the sign: ZenithColor&gt;Zenith_Color gives ZenithColor, and
    /// SkyDarkening stays as it is. The proxy copies with this list, so the volume must bear the
    /// configuration's names, not the shader's. It must stay below SkyProperties, because static
    /// fields are set in the order of the text and ConvertAll would otherwise be given null.
    /// </summary>
    public static readonly string[] Sky = Array.ConvertAll(SkyProperties, name => name.Split('>')[0]);
}
