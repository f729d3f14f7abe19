/*
 * Keeps the course over the day of light, sky, fog, clouds, vignette and creature light, with the
 * values they start from. The other part of the class finds these public fields by reflection and
 * writes their values at the present hour into EnvConfig. A new public curve or gradient therefore
 * joins in by itself, and needs a field in the configuration unless the mapping there renames it
 * or leaves it out. The names, just as they are spelt here, belong to that mapping and cannot be
 * changed on one side alone.
 */
namespace Halvor.Rendering;

public sealed partial class FarshoreEnvWeatherCom
{
    // Each leads to the field of the same name in the configuration, if it is not named otherwise below. Curves run over the hours, gradients over the whole day.
    public KeyframeCurve stageSahdowThreshold = new([]), stageShadowDistance = new([]), stageShadowNearWeight = new([]), stageShadowFarWeight = new([]),
        matExposure = new([]), roughnessOffset = Always(0), specularOffset = Always(0), sunIntensity = new([]), sunShadowStrength = new([]);
    /// <summary>
    /// emissionColor goes to emissionInt and envRimColor to weatherRimColor. A gradient made with
    /// new() starts with a single black key at time 1; once all its keys are removed, Evaluate
    /// gives white.
    /// </summary>
    public CustomGradient lightColor = new(), emissionColor = new(), envRimColor = new();
    public KeyframeCurve lensflareIntensity = Always(1), lensflareScale = Always(1);
    /// <summary>
    /// When EnvConfig serves as the hour in CurWeatherInfo.Take, skyColor, skyIntensity and aoColor
    /// become the SkyColor, SkyIntensity and AoColor found there.
    /// </summary>
    public CustomGradient skyColor = new();
    public KeyframeCurve skyIntensity = new([]);
    /// <summary>
    /// stageShadowNearColorHSV and stageShadowFarColorHSV are left out of the mapping: their
    /// channels are blended like those of a colour and then stored as a vector, without alpha.
    /// </summary>
    public CustomGradient aoColor = Colour(0, 0, 0), parallaxFogLightColor = new(), parallaxFogDarkColor = new(), stageShadowNearColorHSV = new(),
        stageShadowFarColorHSV = new(), plantShadowColor = Colour(0, 0, 0);
    public KeyframeCurve oceanSpecularAttenuation = new([]), waterSpecularAttenuation = new([]), oceanSpecularGlossness = Always(0.4f);
    public CustomGradient quadPC_oceanFoamColor = new(), quadPC_FogColor = new();
    public KeyframeCurve fogDensity = new([]), fogHeightFallOff = new([]), fogHeight = new([]), fogMaxOpacity = new([]), fogDensitySecond = new([]),
        fogHeightFalloffSecond = new([]), fogHeightSecond = new([]);
    public CustomGradient fogInscatteringColor = new();
    public KeyframeCurve startDistance = new([]), directionalInscatteringExponent = new([]), directionalInscatteringStartDistance = new([]);
    public CustomGradient directionalInscatteringColor = new();
    public KeyframeCurve fogDistanceStart = new([]), fogDistanceRange = new([]), fogDistanceDensity = new([]), fogDistanceGradient = new([]),
        fogDistanceScreenGradient = new([]);
    public CustomGradient fogDistanceInscatteringColor = new(), mobileDistanceFogColor = new();
    /// <summary>
    /// skyboxFogVerticalExponent and skyboxFogDensity end up together, as X and Y of skyFogParams.
    /// SkyDarkening is asked with the share of the day and not with the hour, 0.75 at 18 o'clock,
    /// so only its stretch from 0 to 1 counts.
    /// </summary>
    public KeyframeCurve skyboxFogVerticalExponent = new([]), skyboxFogDensity = new([]), mobileDistanceFogStart = new([]), mobileDistanceExp = new([]),
        mobileSkyFogDensity = new([]), mobileSkyFogExp = new([]), PrimaryLightTransition = Always(0), SkyDarkening = Always(1);
    /// <summary>
    /// SkyColor and skyColor are two fields that differ only in case, and each leads to a value of
    /// its own.
    /// </summary>
    public CustomGradient ZenithColor = Colour(0.023f, 0.183f, 0.46f), SkyColor = Colour(0.131f, 0.539f, 0.825f);
    public KeyframeCurve HorizonBrightness = Always(1.389f), HorizonAreaContrast = Always(6.109f), HorizonReduceShadowSide = Always(0), SunSideHardness = Always(-1),
        SunSideRadius = Always(0.6f), SunSideBrightness = Always(0.764f), SunLightAreaHardnessCurve = Always(0), SunLightAreaRadius = Always(1.389f),
        SunLigthAreaMaskDistortionScale = Always(2);
    public CustomGradient ShadowSideColor = Colour(0.118f, 0.216f, 0.344f);
    public KeyframeCurve ShadowSideHardness = Always(-2.33f), ShadiwSideRadius = Always(0);
    public CustomGradient SunDiskColor = Colour(0.942f, 1, 1);
    public KeyframeCurve DaytimeNight = Always(0), SkySphereContrast = Always(1), MoonOpacity = Always(0);
    /// <summary>
    /// CloudColorFront starts above 1 in all three channels; a limit of 1 would change it.
    /// </summary>
    public CustomGradient CloudColorFront = Colour(1.25f, 1.485f, 1.5f), CloudColorMiddle = Colour(0.373f, 0.525f, 0.979f),
        CloudColorShadow = Colour(0.139f, 0.246f, 0.519f);
    public KeyframeCurve CloudsBrightnessSunSide = Always(2.084f), CloudsSaturation = Always(1), MoonLightAreaMaskDistortionScale = Always(0),
        SunMoonLightBrightness = Always(0.3f), VertexNormalFlipTiming = Always(0), CloudShadingStepBalanceSunSide = Always(-0.303f),
        CloudShadingStepBalanceShadowSide = Always(-0.08f), CloudShadingContrastShadowSide = Always(-0.107f), SunDiskBrightness = Always(21);
    public CustomGradient SkyBottom = Colour(0.207f, 0.472f, 0.552f);
    public KeyframeCurve SkyBottomAreaContrast = Always(200);
    public CustomGradient HorizonColorHigh = Colour(0.068f, 0.382f, 0.932f), HorizonColorLow = Colour(0.6f, 1, 0.967f), HorizonColorMiddle = Colour(0.6f, 1, 0.967f);
    public KeyframeCurve HorizonColorShift = Always(-0.653f), HorizonAddSunSide = Always(0), SkyBottomReduceShadowSide = Always(5);
    public CustomGradient SunSideColorInside = Colour(0.269f, 0.991f, 0.957f), SunSideOutSide = Colour(0.117f, 0.146f, 0.158f);
    public KeyframeCurve RingBrightness = Always(0.76f), SkyColorRefrectionAreaContrast = Always(15), SkyColorRefrectionScale = Always(0.65f),
        vignetteCenterStart = new([]), vignetteCenterRange = new([]), vignetteTopRotateSensitivity = new([]), vignetteTopWrap = new([]), vignetteTopCrossParam = new([]),
        vignetteTopRangeStart = new([]), vignetteTopRangeEnd = new([]), vignetteBottomRotateSensitivity = new([]), vignetteBottomWrap = new([]),
        vignetteBottomCrossParam = new([]), vignetteBottomRangeStart = new([]), vignetteBottomRangeEnd = new([]), vignetteBottomBlendMethod = new([]);
    public CustomGradient vignetteTopFrontColor = new(), vignetteTopBackColor = new(), vignetteBottomFrontColor = new(), vignetteBottomBackColor = new();
    public KeyframeCurve cloudShadowSpeedX = new([]), cloudShadowSpeedY = new([]), cloudShadowScale = new([]), cloudShadowIntensity = new([]),
        cloudShadowContrast = new([]), cloudShadowBottomUp = new([]), cloudShadowBlendContrast = new([]), cloudShadowBlendDistance = new([]),
        cloudShadowNoiseStrength = new([]), cloudShadowNoiseScale = new([]), cloudShadowNoiseSpeedX = new([]), cloudShadowNoiseSpeedY = new([]),
        creatureSunlightColorIntensity = new([]);
    public CustomGradient creatureSunLightColor = Colour(1, 1, 1);
    public KeyframeCurve creatureSunlight_LowLightIntensity = new([]), creatureSunlight_ToonIntensityScale = new([]), creatureSunlight_ToonSaturationScale = new([]),
        creatureSkylightColorIntensity = new([]);
    public CustomGradient creatureSkyLightColor = Colour(1, 1, 1);
    public KeyframeCurve creatureSkyight_LowLightIntensity = new([]), creatureSkylight_ToonIntensityScale = new([]), creatureSkylight_ToonSaturationScale = new([]),
        creaturePointlightColorIntensity = new([]);
    public CustomGradient reflectionFallbackColor = Colour(0.2f, 0.2f, 0.2f);

    /// <summary>
    /// Gives the same value from hour 0 to 24, the span over which curves are asked, whereas a
    /// curve made with new([]) starts without keys.
    /// </summary>
    static KeyframeCurve Always(float value) => KeyframeCurve.Constant(0, 24, value);
    /// <summary>
    /// Puts the same colour at 0 and at 1, the two ends of the day as gradients count it. Each call
    /// makes a gradient with its own list of keys, so changing one field leaves the others alone.
    /// </summary>
    static CustomGradient Colour(float r, float g, float b) => new(new Color(r, g, b));
}
