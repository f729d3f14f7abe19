/*
 * Turns the blended weather volume into what is drawn: ambient light, cloud shadows, material and
 * creature lighting, the sun and the sky's material. ApplyWeatherParams is the way in and runs the
 * steps in a fixed order, because the light layer set by one step decides how much rain dims the
 * sun in a later one. Results go to global shader properties, RenderSettings, the sun's light, the
 * render passes and the sky and fog materials. Between runs it remembers the ground colour from
 * UpdateOceanConfig and whether a volume has turned the sun.
 */
namespace Halvor.Rendering;

public sealed partial class FarshoreEnvMgr
{
    /// <summary>
    /// Names are turned into ids once for the class. They have to match the shaders letter by
    /// letter, odd spellings included, or the value goes to a property that nobody reads.
    /// </summary>
    static readonly int reflectionFallback = Shader.PropertyId("_ReflectionFallBackColor"), skyLightColor = Shader.PropertyId("_SkyLightColor"), emission = Shader.PropertyId("_EmissionInt"),
        exposure = Shader.PropertyId("_MatExposure"), roughnessOffset = Shader.PropertyId("_GlobalRoughnessOffset"), specularOffset = Shader.PropertyId("_GlobalSpecularOffset"),
        fogColor = Shader.PropertyId("_BaseColor"), fogDark = Shader.PropertyId("_DarkColor_C"), effectWeather = Shader.PropertyId("_EffectWeatherIndex"),
        cameraLight = Shader.PropertyId("_GloabCameraLightParm"), cameraLightToWorld = Shader.PropertyId("_CameraLight2World"), creatureSun = Shader.PropertyId("_UELightColor"),
        creatureSky = Shader.PropertyId("_UESkylightColor"), creatureSunParams = Shader.PropertyId("_CreatureMainLightParam1"), creatureSkyParams = Shader.PropertyId("_CreatureMainLightParam2"),
        tintAbove = Shader.PropertyId("Atmosphere_Color_Mult"), tintBelow = Shader.PropertyId("Atmosphere_Color_Lerp"), cloudShift = Shader.PropertyId("CloudS_ShiftU"),
        cloudPace = Shader.PropertyId("CloudS_ShiftU_AnimetionSpeed"), highWind = Shader.PropertyId("WindSpeed_CloudZ"), homeCube = Shader.PropertyId("_HomeCube"),
        roomDensity = Shader.PropertyId("qjx_VolumeDensity"), opacityS = Shader.PropertyId("Clouds_OpacityS01"), opacityZ = Shader.PropertyId("Clouds_OpacityZ01"),
        opacityH = Shader.PropertyId("Clouds_OpacityH01"), opacityRing = Shader.PropertyId("Ring_Opacity"), useS = Shader.PropertyId("UseCloudS"), useZ = Shader.PropertyId("UseCloudZ"),
        useH = Shader.PropertyId("UseCloudH"), useHb = Shader.PropertyId("UseCloudHb"), useRing = Shader.PropertyId("UseRing");
    /// <summary>
    /// An entry may carry a prefix up to a '&gt;', and only what follows the last one names the
    /// property: "a&gt;b" gives "b", and "b" alone stays "b".
    /// </summary>
    static readonly int[] skyIds = Array.ConvertAll(EnvFields.SkyProperties, name => Shader.PropertyId(name.Split('>')[^1]));
    /// <summary>
    /// Runs in step with skyIds: index i in both is the same value, so the two lists in EnvFields
    /// need the same order and length. GetField finds public fields; a name without one leaves null
    /// here and fails later in ApplySkybox.
    /// </summary>
    static readonly System.Reflection.FieldInfo[] skyFields = Array.ConvertAll(EnvFields.Sky, name => typeof(ZFarshoreWeatherParamsVolume).GetField(name)!);

    const float InnerGround = 0.55f;

    /// <summary>What the land mirrors from below.</summary>
    Color ground;
    /// <summary>A stage or a played scene has turned the sun.</summary>
    bool isTurned;

    /// <summary>Pushes everything that the volumes agree on.</summary>
    public void ApplyWeatherParams()
    {
        // Without an effective volume nothing is pushed, and the shaders keep their last values.
        if (GetWeatherParamsVolume.Effective is not { } settings)
            return;
        ApplyAmbient(settings);
        ApplyCloudShadow(settings);
        ApplyGlobalLighting(settings);
        // Has to come after ApplyGlobalLighting, which sets the current light layer. RainInPicture
        // reads that layer here, and would otherwise judge by the one of the run before.
        ApplyMainLight(settings);
        ApplySkybox(settings);
        if (Volumes.Stack.Get<ZFarshoreEnvVolume>() is { Intensity.Value: <= 0 })
            Shader.SetGlobalVector(roomDensity, default);
    }

    /// <summary>What comes from where nothing is mirrored: the light from below.</summary>
    public void UpdateOceanConfig(FarshoreEnvConfig config)
    {
        Shader.SetGlobalColor(reflectionFallback, config.reflectionFallbackColor);
        // Kept because ApplyAmbient writes AmbientGround again on each run and needs this colour
        // for it.
        ground = config.reflectionFallbackColor;
        RenderSettings.AmbientGround = ground.Gamma;
    }

    /// <summary>What rooms mirror.</summary>
    public void UpdateHomeConfig(FarshoreEnvConfig config) => Shader.SetGlobalTexture(homeCube, config.HomeCube);

    void ApplyAmbient(ZFarshoreWeatherParamsVolume settings)
    {
        // The lower limit holds for the intensity after the offset, not for the product, so a
        // black sky colour still gives black.
        var light = settings.ambientSkyColor.Value * AtLeast(settings.ambientSkyIntensity.Value + EnvIntensityOffset);
        Shader.SetGlobalColor(skyLightColor, light);
        RenderSettings.AmbientSky = light.Gamma;
        // Rooms of their own have no land below them that mirrors the weather.
        RenderSettings.AmbientGround = (settings.multiLightLayerParameter.Value == MultiLightLayer.VirtualScene ? light * InnerGround : ground).Gamma;
    }

    static void ApplyCloudShadow(ZFarshoreWeatherParamsVolume settings)
    {
        if (ZGlobalParamsPass.Instance is not { } pass)
            return;
        // The same object that FarshoreCloudShadow fills at the start. Its texture and its switch
        // are left alone here, so they stay those of the scene.
        var clouds = pass.CloudShadowSettings;
        (clouds.speedX, clouds.speedY, clouds.scale, clouds.intensity) =
            (settings.cloudShadowSpeedX.Value, settings.cloudShadowSpeedY.Value, settings.cloudShadowScale.Value, settings.cloudShadowIntensity.Value);
        (clouds.cloudContrast, clouds.cloudBottomUp, clouds.blendContrast, clouds.blendDistance) =
            (settings.cloudShadowContrast.Value, settings.cloudShadowBottomUp.Value, settings.cloudShadowBlendContrast.Value, settings.cloudShadowBlendDistance.Value);
        (clouds.noiseSpeedX, clouds.noiseSpeedY, clouds.noiseStrength, clouds.noiseScale) =
            (settings.cloudShadowNoiseSpeedX.Value, settings.cloudShadowNoiseSpeedY.Value, settings.cloudShadowNoiseStrength.Value, settings.cloudShadowNoiseScale.Value);
        pass.UpdateCloudShadowParams();
    }

    void ApplyGlobalLighting(ZFarshoreWeatherParamsVolume settings)
    {
        // The layer is stored for others and then used as a mask below. A scene kind that is not
        // in the layer gives 0 and drops out of the sum; one that is in it counts with its flag's
        // number.
        var layer = MultiLightManager.Instance.CurLightLayer = settings.multiLightLayerParameter.Value;
        // Virtual and played scenes glow stronger by the numbers of their layers.
        Shader.SetGlobalColor(emission, settings.emissionInt.Value * (float)(layer & MultiLightLayer.CommonScene)
            + settings.emissionInt_Virtual.Value * (float)(layer & MultiLightLayer.VirtualScene) + settings.emissionInt_CutScene.Value * (float)(layer & MultiLightLayer.CutScene));
        Shader.SetGlobalFloat(exposure, settings.matExposure.Value);
        Shader.SetGlobalFloat(roughnessOffset, settings.roughnessOffset.Value);
        Shader.SetGlobalFloat(specularOffset, settings.specularOffset.Value);
        globalParams?.SetAndUpdatePlantColorInfos(settings.plantShadowColor.Value, settings.weatherRimColor.Value);
        globalParams?.SetAndUpdateWaterSpecularAttenuation(settings.waterSpecularAttenuation.Value, settings.oceanSpecularAttenuation.Value, settings.oceanSpecularGlossness.Value,
            settings.quadPC_FogColor.Value, settings.quadPC_oceanFoamColor.Value);
        FogGlue?.SetColor(fogColor, settings.parallaxFogLightColor.Value);
        FogGlue?.SetColor(fogDark, settings.parallaxFogDarkColor.Value);
    }

    void ApplyMainLight(ZFarshoreWeatherParamsVolume settings)
    {
        // Without a living sun the whole step is left out, including the creature lighting and the
        // direction for the passes.
        if (mainLight is not { } sun || !sun)
            return;
        var color = settings.lightColor.Value;
        // Full rain leaves 1 - 0.75 * 1 = 0.25 of the sun, half rain 0.625. On a virtual stage
        // RainInPicture is 0, so the light stays whole.
        var throughClouds = 1 - SunBehindRain * RainInPicture;
        sun.Color = color.Gamma;
        sun.Intensity = AtLeast((settings.sunIntensity.Value + SunIntensityOffset) * throughClouds);
        sun.ShadowStrength = settings.shadowStrength.Value;
        // While the time stands nobody else turns it back.
        if (isTurned && !settings.lightDirect.Overridden)
            timeOfDay?.UpdateLight();
        // Stored only after the test above, which needs the state of the previous run to notice
        // that an override has just ended.
        isTurned = settings.lightDirect.Overridden;
        // Read after UpdateLight may have put the sun back, so the passes do not get the direction
        // of an override that is over.
        var ahead = timeOfDay?.GetSunDir() ?? sun.Transform.Forward;
        if (isTurned)
        {
            sun.Transform.EulerAngles = settings.lightDirect.Value;
            ahead = sun.Transform.Forward;
            // Creatures take the direction towards the light, hence the opposite of where the sun
            // shines.
            Shader.SetGlobalVector(FarshoreEnvTimeOfDay.creatureLightDir, ahead * -1);
        }
        ZPostFogPass.Instance?.SetLightDir(ahead.X, ahead.Y, ahead.Z);
        ZLensFlareRenderPass.Instance?.SetLightDir(ahead);
        ZLightScatteringRenderPass.Instance?.SetLightDir(ahead);
        // The sun's luminance by the Rec. 709 weights, which add up to 1, scaled so that 6 is
        // full. White light of intensity 3 gives 0.5, and from 6 on it stays 1. The rain is
        // already in sun.Intensity, and the colour is the one before the gamma conversion.
        Shader.SetGlobalFloat(effectWeather, Mathf.Clamp01(sun.Intensity * (0.212673f * color.R + 0.715152f * color.G + 0.072175f * color.B) / 6));
        Shader.SetGlobalVector(cameraLight, settings.creatureCameraLightAngle.Value);
        Shader.SetGlobalFloat(cameraLightToWorld, settings.cameraLight2World.Value ? 1 : 0);
        // Rain dims people by the same share as the sun, but the lower limit of AtLeast does not
        // apply to them.
        Shader.SetGlobalVector(creatureSun, ZCreatureCalculate.UE_LightColor(settings.creatureSunlightColor.Value * ((settings.creatureSunlightColorIntensity.Value + CharSunIntensityOffset) * throughClouds),
            settings.creatureSunlight_ToonSaturationScale.Value, settings.creatureSunlight_ToonIntensityScale.Value));
        Shader.SetGlobalVector(creatureSunParams, new Vector4(settings.creatureSunlight_LowLightIntensity.Value, settings.creatureSunlight_ToonIntensityScale.Value,
            settings.creatureSunlight_ToonSaturationScale.Value, settings.creaturePointlightColorIntensity.Value));
        Shader.SetGlobalVector(creatureSky, ZCreatureCalculate.UE_SkylightColor(settings.creatureSkylightColor.Value * (settings.creatureSkylightColorIntensity.Value + CharEnvIntensityOffset),
            settings.creatureSkylight_ToonSaturationScale.Value, settings.creatureSkylight_ToonIntensityScale.Value));
        Shader.SetGlobalVector(creatureSkyParams, new Vector4(settings.creatureSkyight_LowLightIntensity.Value, settings.creatureSkylight_ToonIntensityScale.Value,
            settings.creatureSkylight_ToonSaturationScale.Value));
    }

    /// <summary>People take the light of the scene again.</summary>
    static void ForgetCreatureLight()
    {
        // Holds only until ApplyMainLight runs again, as that writes both the parameters and the
        // flare's direction.
        Shader.SetGlobalVector(creatureSunParams, default);
        ZLensFlareRenderPass.Instance?.SetLightDir(null);
    }

    void ApplySkybox(ZFarshoreWeatherParamsVolume settings)
    {
        if (SkyGlue is not { } sky)
            return;
        for (var i = 0; i < skyIds.Length; i++)
        {
            // A field is either a colour or a FloatParameter; another kind fails at the cast. A
            // number travels in the first component.
            Vector4 value = skyFields[i].GetValue(settings) switch { ColorParameter color => color.Value, var number => new Vector4(((FloatParameter)number!).Value, 0) };
            Push(sky, skyIds[i], value);
        }
        // These five fall back to white or zero when no volume overrides them, so the look of an
        // ended override does not stay in the material.
        Push(sky, tintAbove, settings.Atmosphere_Color_Mult is { Overridden: true, Value: var above } ? above : Color.White);
        Push(sky, tintBelow, settings.Atmosphere_Color_Lerp is { Overridden: true, Value: var below } ? below : Color.White);
        Push(sky, cloudShift, settings.CloudS_ShiftU is { Overridden: true, Value: var shift } ? new Vector4(shift, 0) : default);
        Push(sky, cloudPace, settings.CloudS_ShiftU_AnimetionSpeed is { Overridden: true, Value: var pace } ? new Vector4(pace, 0) : default);
        Push(sky, highWind, settings.WindSpeed_CloudZ is { Overridden: true, Value: var wind } ? new Vector4(wind, 0) : default);
        UpdateShadingOpacity(sky, settings.CloudSOpacity, opacityS, useS, "_ENABLE_CLOUD_S");
        UpdateShadingOpacity(sky, settings.CloudZOpacity, opacityZ, useZ, "_ENABLE_CLOUD_Z");
        UpdateShadingOpacity(sky, settings.CloudHOpacity, opacityH, useH, "_ENABLE_CLOUD_H");
        // The same opacity as the line above; one value switches two keywords and two properties.
        UpdateShadingOpacity(sky, settings.CloudHOpacity, opacityH, useHb, "_ENABLE_CLOUD_H_B");
        UpdateShadingOpacity(sky, settings.RingOpacity, opacityRing, useRing, "_ENABLE_RING");
    }

    /// <summary>Water mirrors the same sky.</summary>
    static void Push(MaterialParameterGlue sky, int id, Vector4 value)
    {
        // The global copy is written only when the material's glue answers true, so the two are
        // not set independently.
        if (sky.SetVector(id, value))
            Shader.SetGlobalVector(id, value);
    }

    /// <param name="value">The opacity's property.</param>
    /// <param name="keyName">A property that is 1 where the layer can be seen.</param>
    static void UpdateShadingOpacity(MaterialParameterGlue sky, ClampedFloatParameter parameter, int value, int keyName, string key)
    {
        // Unlike the tints, a layer that is not overridden keeps its opacity, keyword and switch
        // as they were, for example those of SetConfigExtParams.
        if (!parameter.Overridden)
            return;
        Push(sky, value, new Vector4(parameter.Value, 0));
        // Keyword and property follow the same test: 0.3 turns both on, exactly 0 turns both off.
        EnableSkyKey(sky, parameter.Value > 0, key);
        sky.SetFloat(keyName, parameter.Value > 0 ? 1 : 0);
    }

    static void EnableSkyKey(MaterialParameterGlue parameterGlue, bool enable, string key)
    {
        if (enable)
            parameterGlue.EnableKeyword(key);
        else
            parameterGlue.DisableKeyword(key);
    }

    /// <summary>
    /// Written as a comparison so that NaN, which fails it, also ends at the least intensity.
    /// </summary>
    static float AtLeast(float intensity) => intensity >= LeastIntensity ? intensity : LeastIntensity;
}
