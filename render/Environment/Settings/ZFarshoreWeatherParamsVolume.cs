/*
 * Declares the light, surface, cloud and sky values of a scene with the defaults they have until a
 * profile sets them. It holds no logic beyond an activity test and two helpers that build colour
 * parameters. The initialisers carry the rules: the start value, the limits of clamped values, and
 * flags that differ between groups. Those flags are part of the behaviour, so a new field has to
 * take them from a neighbour that is meant to act alike.
 */
namespace Halvor.Rendering;

/// <summary>Light, weather and sky of a scene as one block that volumes blend.</summary>
public sealed class ZFarshoreWeatherParamsVolume : VolumeComponent, IVolumeComponent
{
    /// <summary>
    /// The second argument is overrideState, which MultiLightLayerParameter leaves false unless
    /// told otherwise; without it this choice of lamps would start out as not overridden.
    /// </summary>
    public MultiLightLayerParameter multiLightLayerParameter = new(MultiLightLayer.CommonScene, true);

    // Light on creatures.
    public Vector4Parameter creatureCameraLightAngle = new(default, true);
    public BoolParameter cameraLight2World = new(false, true);
    public FloatParameter creatureSunlightColorIntensity = new(1, true);
    public ColorParameter creatureSunlightColor = White;
    /// <summary>
    /// Sunlight and skylight have the same kinds of setting but not the same defaults: low light
    /// starts at 0.6 here and at 1 for skylight, toon saturation at 1 here and 0.6 there, toon
    /// intensity at 0.35 in both. Copying one row over the other changes the defaults.
    /// </summary>
    public FloatParameter creatureSunlight_LowLightIntensity = new(0.6f, true), creatureSunlight_ToonIntensityScale = new(0.35f, true),
        creatureSunlight_ToonSaturationScale = new(1, true), creatureSkylightColorIntensity = new(1, true);
    public ColorParameter creatureSkylightColor = White;
    public FloatParameter creatureSkyight_LowLightIntensity = new(1, true), creatureSkylight_ToonIntensityScale = new(0.35f, true),
        creatureSkylight_ToonSaturationScale = new(0.6f, true), creaturePointlightColorIntensity = new(1, true);

    // The sun. Its direction counts only where a volume says so.
    public FloatParameter sunIntensity = new(1, true), shadowStrength = new(1, true);
    public ColorParameter lightColor = White;
    /// <summary>
    /// Starts as the zero vector, which points nowhere, and without the flag that sunIntensity
    /// passes, so a usable direction has to come from a volume.
    /// </summary>
    public Vector3Parameter lightDirect = new(default);

    // Surfaces, glow, light of the sky, water, plants and mist.
    public FloatParameter roughnessOffset = new(0, true), specularOffset = new(0, true), matExposure = new(0, true);
    /// <summary>
    /// The three emission colours start black and ambientSkyColor white, though one declaration
    /// holds them. Each initialiser reads its property anew, so the three blacks are separate
    /// objects.
    /// </summary>
    public ColorParameter emissionInt = Black, emissionInt_Virtual = Black, emissionInt_CutScene = Black, ambientSkyColor = White;
    public FloatParameter ambientSkyIntensity = new(1, true), waterSpecularAttenuation = new(0, true), oceanSpecularAttenuation = new(0, true),
        oceanSpecularGlossness = new(0, true);
    public ColorParameter quadPC_FogColor = White, quadPC_oceanFoamColor = White, plantShadowColor = Black, weatherRimColor = White, parallaxFogLightColor = White,
        parallaxFogDarkColor = White;

    // Shadows of clouds.
    public FloatParameter cloudShadowSpeedX = new(0, true), cloudShadowSpeedY = new(0, true), cloudShadowScale = new(0, true), cloudShadowIntensity = new(0, true),
        cloudShadowContrast = new(0, true), cloudShadowBottomUp = new(0, true), cloudShadowBlendContrast = new(0, true), cloudShadowBlendDistance = new(0, true),
        cloudShadowNoiseStrength = new(0, true), cloudShadowNoiseScale = new(0, true), cloudShadowNoiseSpeedX = new(0, true), cloudShadowNoiseSpeedY = new(0, true);

    // The sky itself.
    public FloatParameter PrimaryLightTransition = new(0, true), SkyDarkening = new(0, true);
    public ColorParameter ZenithColor = White, SkyColor = White;
    public FloatParameter HorizonBrightness = new(0, true), HorizonAreaContrast = new(0, true), HorizonReduceShadowSide = new(0, true), SunSideHardness = new(0, true),
        SunSideRadius = new(0, true), SunSideBrightness = new(0, true), SunLightAreaHardnessCurve = new(0, true), SunLightAreaRadius = new(0, true),
        SunLigthAreaMaskDistortionScale = new(0, true);
    public ColorParameter ShadowSideColor = White;
    public FloatParameter ShadowSideHardness = new(0, true), ShadiwSideRadius = new(0, true);
    public ColorParameter SunDiskColor = White;
    public FloatParameter DaytimeNight = new(0, true), SkySphereContrast = new(0, true), MoonOpacity = new(0, true);
    public ColorParameter CloudColorFront = White, CloudColorMiddle = White, CloudColorShadow = White;
    public FloatParameter CloudsBrightnessSunSide = new(0, true), CloudsSaturation = new(0, true), MoonLightAreaMaskDistortionScale = new(0, true),
        SunMoonLightBrightness = new(0, true), VertexNormalFlipTiming = new(0, true), CloudShadingStepBalanceSunSide = new(0, true),
        CloudShadingStepBalanceShadowSide = new(0, true), CloudShadingContrastShadowSide = new(0, true), SunDiskBrightness = new(0, true);
    public ColorParameter SkyBottom = White;
    public FloatParameter SkyBottomAreaContrast = new(0, true);
    public ColorParameter HorizonColorHigh = White, HorizonColorLow = White, HorizonColorMiddle = White;
    public FloatParameter HorizonColorShift = new(0, true), HorizonAddSunSide = new(0, true), SkyBottomReduceShadowSide = new(0, true);
    public ColorParameter SunSideColorInside = White, SunSideOutSide = White;
    public FloatParameter RingBrightness = new(0, true), SkyColorRefrectionAreaContrast = new(0, true), SkyColorRefrectionScale = new(0, true);

    // Layers of the sky.
    public ClampedFloatParameter CloudHOpacity = new(1, 0, 1, true), CloudZOpacity = new(0, 0, 1, true), CloudSOpacity = new(0, 0, 1, true), RingOpacity = new(1, 0, 10, true);

    // Only where a volume says so.
    public ColorParameter Atmosphere_Color_Mult = new(Color.White, true), Atmosphere_Color_Lerp = new(Color.White, true);
    /// <summary>
    /// Start at 1 and not 0, and without the second argument that the cloud shadow speeds pass.
    /// </summary>
    public FloatParameter WindSpeed_CloudZ = new(1), CloudS_ShiftU = new(1), CloudS_ShiftU_AnimetionSpeed = new(1);

    /// <summary>
    /// Has to stay a property that builds a new object on every read. As a static field it would
    /// give the white parameters one shared object, and setting SkyColor would then change
    /// ZenithColor and lightColor too.
    /// </summary>
    static ColorParameter White => new(Color.White, true, true, true);
    static ColorParameter Black => new(Color.Black, true, true, true);

    /// <summary>
    /// Does not look at the values, so even a block left at its defaults counts as active.
    /// </summary>
    public bool IsActive() => true;
}
