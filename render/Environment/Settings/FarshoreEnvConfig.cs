/*
 * Holds the values of one environment state as plain public fields and does nothing with them
 * itself. EnvFields lists fields by name, and FieldMap reads and writes them through compiled
 * copies, so each listed member must stay a public field with its exact spelling: a property or a
 * new name would not be found. The type matters too, as FieldMap.Blendable picks only float, Color
 * and vectors. FarshoreEnvRecordConfig adds what a single weather needs on top.
 */
namespace Halvor.Rendering;

/// <summary>A whole state of light, weather and sky, as it is authored, blended and handed on. Colours are in linear light.</summary>
public class FarshoreEnvConfig : DataAsset
{
    // Light and surfaces.
    public float matExposure, stageSahdowThreshold, stageShadowDistance, stageShadowNearWeight, stageShadowFarWeight, sunIntensity, sunShadowStrength, lensflareIntensity,
        lensflareScale = 1, roughnessOffset, specularOffset;
    public Color lightColor, weatherRimColor;
    public float oceanSpecularAttenuation, waterSpecularAttenuation, oceanSpecularGlossness;
    public Color quadPC_FogColor, quadPC_oceanFoamColor, parallaxFogLightColor, parallaxFogDarkColor;

    // Light of the sky.
    public Color skyColor;
    public float skyIntensity;

    // Glow, corners, plants and what mirrors nothing.
    public Color emissionInt, aoColor, plantShadowColor;
    /// <summary>
    /// Vectors and not colours, so FieldMap.Blend mixes the three parts as plain numbers.
    /// </summary>
    public Vector3 stageShadowNearColorHSV, stageShadowFarColorHSV;
    public Color reflectionFallbackColor;

    // Rain.
    public bool EnableRain;
    public Color RainColor = new(0.3f, 0.3f, 0.3f);
    public float RainScale = 0.2f, RainSpeed = 0.8f, RainContrast = 5, RainDev = 10, NormalBlendMin = 0.75f, NormalBlendMax = 1, NormalBlendIntensity = 1;
    /// <summary>
    /// Textures and the switches around them are not in FieldMap.Blendable, so whoever mixes two
    /// states has to choose one side for them.
    /// </summary>
    public Texture2D? NoiseNormalMap;
    public float NoiseNormaIntensity = 1, NoiseNormaTiling = 5;
    public bool EnableSplash;
    public Texture2D? SplashTexture;
    public float Splash_Intensity = 1, Splash_UVTiling = 3;
    public bool EnablePostRain;
    public Texture2D? PostRainTexture, Splash2Texture;
    public float GradientOffset_EdgeBlur = 5, GradientOffset_Threshold = 0.5f, Param = 75, Param1_FlowValue = 1, Param2_FlowValue = 0.3f, Param_1 = 8, Param_5 = 0.1f,
        Param_6 = 10;
    public Vector4 Flow_Param1 = new(1, 1, 0, 3), Flow_Param2 = new(0.6f, 0.6f, 0, -0.5f);
    public Texture2D? SceneHeightMap;
    public Vector3 MinPos, HeightMapSize;
    public float HeightBias;

    // Fog.
    public float fogDensity, fogHeightFallOff, fogHeight, fogDensitySecond, fogHeightFalloffSecond, fogHeightSecond, fogMaxOpacitySecond;
    public Color fogInscatteringColor;
    /// <summary>
    /// startDistance becomes fogStartDistance in the volume and is not the fogDistanceStart below.
    /// </summary>
    public float fogMaxOpacity, startDistance, directionalInscatteringExponent, directionalInscatteringStartDistance;
    public Color directionalInscatteringColor;
    public float fogDistanceStart = 100, fogDistanceRange = 200, fogDistanceDensity = 0.259f, fogDistanceGradient = 0.19f, fogDistanceScreenGradient = 0.5f;
    public Color fogDistanceInscatteringColor = new(0.25f, 0.25f, 0.125f);
    /// <summary>
    /// X becomes skyboxFogVerticalExponent and Y skyboxFogDensity: (2, 0.5) sets an exponent of 2
    /// and a density of 0.5.
    /// </summary>
    public Vector2 skyFogParams;
    public float mobileDistanceFogStart, mobileDistanceExp;
    public Color mobileDistanceFogColor;
    public float mobileSkyFogDensity, mobileSkyFogExp;

    // The sky itself.
    public float PrimaryLightTransition, SkyDarkening;
    /// <summary>
    /// SkyColor belongs to the sky and skyColor above to the ambient light. They differ only in
    /// their first letter, so a lookup that ignores case could take the wrong one.
    /// </summary>
    public Color ZenithColor, SkyColor;
    /// <summary>
    /// SunLightAreaHardnessCurve is a single number here in spite of its name.
    /// </summary>
    public float HorizonBrightness, HorizonAreaContrast, HorizonReduceShadowSide, SunSideHardness, SunSideRadius, SunSideBrightness, SunLightAreaHardnessCurve,
        SunLightAreaRadius, SunLigthAreaMaskDistortionScale;
    public Color ShadowSideColor;
    /// <summary>
    /// EnvFields uses the spelling ShadiwSideRadius as well, so both must change together.
    /// </summary>
    public float ShadowSideHardness, ShadiwSideRadius;
    public Color SunDiskColor;
    public float DaytimeNight, SkySphereContrast, MoonOpacity;
    public Color CloudColorFront, CloudColorMiddle, CloudColorShadow;
    /// <summary>
    /// CloudsBrightnessSunSide is not the Clouds_Brightness_SunSide that FarshoreEnvRecordConfig
    /// adds, though its shader name in EnvFields.SkyProperties is spelled like the latter.
    /// </summary>
    public float CloudsBrightnessSunSide, CloudsSaturation, MoonLightAreaMaskDistortionScale, SunMoonLightBrightness, VertexNormalFlipTiming,
        CloudShadingStepBalanceSunSide, CloudShadingStepBalanceShadowSide, CloudShadingContrastShadowSide, SunDiskBrightness;
    public Color SkyBottom;
    public float SkyBottomAreaContrast;
    public Color HorizonColorHigh, HorizonColorLow, HorizonColorMiddle;
    public float HorizonColorShift, HorizonAddSunSide, SkyBottomReduceShadowSide;
    public Color SunSideColorInside, SunSideOutSide;
    public float RingBrightness, SkyColorRefrectionAreaContrast, SkyColorRefrectionScale;

    // The edges of the picture.
    public float vignetteCenterStart, vignetteCenterRange, vignetteTopRotateSensitivity, vignetteTopWrap, vignetteTopCrossParam, vignetteTopRangeStart,
        vignetteTopRangeEnd, vignetteBottomRotateSensitivity, vignetteBottomWrap, vignetteBottomCrossParam, vignetteBottomRangeStart, vignetteBottomRangeEnd,
        vignetteBottomBlendMethod;
    public Color vignetteTopFrontColor, vignetteTopBackColor, vignetteBottomFrontColor, vignetteBottomBackColor;

    // Shadows of clouds.
    public float cloudShadowSpeedX, cloudShadowSpeedY, cloudShadowScale, cloudShadowIntensity, cloudShadowContrast, cloudShadowBottomUp, cloudShadowBlendContrast,
        cloudShadowBlendDistance, cloudShadowNoiseStrength, cloudShadowNoiseScale, cloudShadowNoiseSpeedX, cloudShadowNoiseSpeedY;

    // What the inside of homes mirrors.
    public Cubemap? HomeCube;

    // Light on creatures.
    public float creatureSunlightColorIntensity;
    /// <summary>
    /// Written with a capital L here but not in the volume, hence its pair in EnvFields.Creature.
    /// </summary>
    public Color creatureSunLightColor;
    public float creatureSunlight_LowLightIntensity, creatureSunlight_ToonIntensityScale, creatureSunlight_ToonSaturationScale, creatureSkylightColorIntensity;
    public Color creatureSkyLightColor;
    public float creatureSkyight_LowLightIntensity, creatureSkylight_ToonIntensityScale, creatureSkylight_ToonSaturationScale, creaturePointlightColorIntensity;
}
