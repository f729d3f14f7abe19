/*
 * Carries environment settings between a FarshoreEnvConfig and the components of one volume
 * profile. Init looks up the components and must run before a write or read has an effect; the
 * Update methods then write groups of fields into them and the Get methods read them back. A
 * component that the profile lacks stays null, and its group is skipped without an error. Only the
 * weather parameters can do without the profile: Control may then be an instance of its own, which
 * Release drops.
 */
namespace Halvor.Rendering;

/// <summary>The environment's settings in the profile of one volume, and the ways from and to a configuration.</summary>
public sealed class FarshoreEnvVolumeProxy
{
    /// <summary>
    /// Built once, when the class is first used, and shared by all instances. The lists differ but
    /// the target is one component, so Control takes light, ambient light, sky and cloud shadows. A
    /// name that does not exist throws here and not at the first copy.
    /// </summary>
    static readonly Action<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume> creature = FieldMap.Copy<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume>(EnvFields.Creature),
        lighting = FieldMap.Copy<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume>(EnvFields.Lighting), ambient = FieldMap.Copy<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume>(EnvFields.Ambient),
        sky = FieldMap.Copy<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume>(EnvFields.Sky), cloudShadow = FieldMap.Copy<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume>(EnvFields.CloudShadow);
    static readonly Action<FarshoreEnvConfig, ZPostFogVolume> fog = FieldMap.Copy<FarshoreEnvConfig, ZPostFogVolume>(EnvFields.Fog);
    static readonly Action<FarshoreEnvConfig, ZVignetteVolume> vignette = FieldMap.Copy<FarshoreEnvConfig, ZVignetteVolume>(EnvFields.Vignette);
    /// <summary>
    /// The same lists read backwards: sunShadowStrength&gt;shadowStrength turns into
    /// shadowStrength&gt;sunShadowStrength.
    /// </summary>
    static readonly Action<ZFarshoreWeatherParamsVolume, FarshoreEnvConfig> creatureBack = FieldMap.CopyBack<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume>(EnvFields.Creature),
        lightingBack = FieldMap.CopyBack<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume>(EnvFields.Lighting), ambientBack = FieldMap.CopyBack<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume>(EnvFields.Ambient),
        skyBack = FieldMap.CopyBack<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume>(EnvFields.Sky), cloudShadowBack = FieldMap.CopyBack<FarshoreEnvConfig, ZFarshoreWeatherParamsVolume>(EnvFields.CloudShadow);
    static readonly Action<ZPostFogVolume, FarshoreEnvConfig> fogBack = FieldMap.CopyBack<FarshoreEnvConfig, ZPostFogVolume>(EnvFields.Fog);
    static readonly Action<ZVignetteVolume, FarshoreEnvConfig> vignetteBack = FieldMap.CopyBack<FarshoreEnvConfig, ZVignetteVolume>(EnvFields.Vignette);

    static readonly Action<FarshoreEnvConfig, ZStageShadowVolume> stageShadow = FieldMap.Copy<FarshoreEnvConfig, ZStageShadowVolume>(EnvFields.StageShadow);
    static readonly Action<ZStageShadowVolume, FarshoreEnvConfig> stageShadowBack = FieldMap.CopyBack<FarshoreEnvConfig, ZStageShadowVolume>(EnvFields.StageShadow);
    static readonly Action<FarshoreEnvConfig, ZLensFlareVolume> lensFlare = FieldMap.Copy<FarshoreEnvConfig, ZLensFlareVolume>(EnvFields.LensFlare);
    static readonly Action<ZLensFlareVolume, FarshoreEnvConfig> lensFlareBack = FieldMap.CopyBack<FarshoreEnvConfig, ZLensFlareVolume>(EnvFields.LensFlare);
    static readonly Action<FarshoreEnvConfig, ZSsaoVolume> corners = FieldMap.Copy<FarshoreEnvConfig, ZSsaoVolume>(EnvFields.Corners);
    static readonly Action<ZSsaoVolume, FarshoreEnvConfig> cornersBack = FieldMap.CopyBack<FarshoreEnvConfig, ZSsaoVolume>(EnvFields.Corners);

    /// <summary>
    /// The component found in the profile. While it is null, Effective answers with Control, and
    /// Release may let Control go.
    /// </summary>
    ZFarshoreWeatherParamsVolume? weatherParamsVolume_;

    public ZVignetteVolume? Vignette { get; private set; }
    /// <summary>
    /// Only looked up for callers; no method here writes, reads or switches it.
    /// </summary>
    public ZColorGradingVolume? ColorGrading { get; private set; }
    public ZPostFogVolume? PostFog { get; private set; }
    public ZStageShadowVolume? StageShadow { get; private set; }
    public ZLensFlareVolume? LensFlare { get; private set; }
    public ZSsaoVolume? Ssao { get; private set; }
    /// <summary>Takes everything that is written. Where the profile has none, one of its own.</summary>
    public ZFarshoreWeatherParamsVolume? Control { get; private set; }

    /// <summary>What counts for the camera: the mixture of all volumes, or the own settings where the profile has none.</summary>
    public ZFarshoreWeatherParamsVolume? Effective => weatherParamsVolume_ is null ? Control : Volumes.Stack.Get<ZFarshoreWeatherParamsVolume>();

    public void Init(Volume? volume, bool autoGenWeatherParamsVolume)
    {
        // Without a profile nothing is touched, so what an earlier Init found stays in place.
        if (volume?.SharedProfile is not { } profile)
            return;
        (Vignette, ColorGrading, PostFog, weatherParamsVolume_) = (Of<ZVignetteVolume>(profile), Of<ZColorGradingVolume>(profile), Of<ZPostFogVolume>(profile), Of<ZFarshoreWeatherParamsVolume>(profile));
        (StageShadow, LensFlare, Ssao) = (Of<ZStageShadowVolume>(profile), Of<ZLensFlareVolume>(profile), Of<ZSsaoVolume>(profile));
        // The profile's component comes first. Failing that, a Control that is already there is
        // kept, so that a second Init does not lose what was written to it, and a new one is made
        // only if there is none. With autoGenWeatherParamsVolume false Control becomes null and
        // writes to it are skipped.
        Control = weatherParamsVolume_ ?? (autoGenWeatherParamsVolume ? Control ?? new ZFarshoreWeatherParamsVolume() : null);
    }

    public void Release()
    {
        if (weatherParamsVolume_ is null)
            Control = null;
    }

    /// <summary>Lets the settings count, or none of them.</summary>
    public void Activate(bool counts)
    {
        // Holds weatherParamsVolume_ and not Control, so an own instance is not switched.
        // Components that the profile lacks are null and passed over.
        ReadOnlySpan<VolumeComponent?> all = [Vignette, PostFog, StageShadow, LensFlare, Ssao, weatherParamsVolume_];
        foreach (var component in all)
            component?.Active = counts;
    }

    public void UpdateCreatureConfig(FarshoreEnvConfig config) => Write(creature, config, Control);
    public void UpdateLightingConfig(FarshoreEnvConfig config)
    {
        // Light is spread over four components: the weather parameters, stage shadow, corners and
        // lens flare. Creature light goes along, so UpdateCreatureConfig need not follow.
        Write(lighting, config, Control);
        Write(creature, config, Control);
        Write(stageShadow, config, StageShadow);
        Write(corners, config, Ssao);
        UpdateLensFlareConfig(config);
    }

    public void UpdateLensFlareConfig(FarshoreEnvConfig config) => Write(lensFlare, config, LensFlare);
    public void UpdateAmbientConfig(FarshoreEnvConfig config) => Write(ambient, config, Control);
    public void UpdateSkyboxConfig(FarshoreEnvConfig config) => Write(sky, config, Control);
    public void UpdateCloudShadowConfig(FarshoreEnvConfig config) => Write(cloudShadow, config, Control);

    public void UpdateFogConfig(FarshoreEnvConfig config)
    {
        Write(fog, config, PostFog);
        // One Vector2 feeds two parameters. GetFogConfig puts them together in the same order, X
        // for the exponent and Y for the density, so both must change together.
        if (PostFog is { } target)
            (target.skyboxFogVerticalExponent.Value, target.skyboxFogDensity.Value) = (config.skyFogParams.X, config.skyFogParams.Y);
    }

    public void UpdateVignetteConfig(FarshoreEnvConfig config)
    {
        Write(vignette, config, Vignette);
        if (Vignette is not { } target)
            return;
        // The reverse of the fog: two numbers of the configuration, say 0.2 and 0.8, become the
        // one range (0.2, 0.8).
        target.topRange.Value = new Vector2(config.vignetteTopRangeStart, config.vignetteTopRangeEnd);
        target.bottomRange.Value = new Vector2(config.vignetteBottomRangeStart, config.vignetteBottomRangeEnd);
    }

    /// <summary>All of the above.</summary>
    public void UpdateConfig(FarshoreEnvConfig config)
    {
        // Brings creature light and lens flare with it, which is why neither has a line here. Rain
        // has no copy in this class and stays out.
        UpdateLightingConfig(config);
        UpdateAmbientConfig(config);
        UpdateFogConfig(config);
        UpdateSkyboxConfig(config);
        UpdateVignetteConfig(config);
        UpdateCloudShadowConfig(config);
    }

    // The present state.
    public void GetCreatureConfig(FarshoreEnvConfig config) => Read(creatureBack, Control, config);

    /// <summary>
    /// Fills in what UpdateLightingConfig writes except creature light, for which GetCreatureConfig
    /// has to be called too. It reads Control and not Effective, so it gives this proxy's own
    /// settings and not the mixture for the camera.
    /// </summary>
    public void GetLightingConfig(FarshoreEnvConfig config)
    {
        Read(lightingBack, Control, config);
        Read(stageShadowBack, StageShadow, config);
        Read(lensFlareBack, LensFlare, config);
        Read(cornersBack, Ssao, config);
    }

    public void GetAmbientConfig(FarshoreEnvConfig config) => Read(ambientBack, Control, config);
    public void GetSkyboxConfig(FarshoreEnvConfig config) => Read(skyBack, Control, config);
    public void GetCloudShadowConfig(FarshoreEnvConfig config) => Read(cloudShadowBack, Control, config);

    public void GetFogConfig(FarshoreEnvConfig config)
    {
        if (PostFog is not { } source)
            return;
        fogBack(source, config);
        config.skyFogParams = new Vector2(source.skyboxFogVerticalExponent.Value, source.skyboxFogDensity.Value);
    }

    public void GetVignetteConfig(FarshoreEnvConfig config)
    {
        if (Vignette is not { } source)
            return;
        vignetteBack(source, config);
        (config.vignetteTopRangeStart, config.vignetteTopRangeEnd) = (source.topRange.Value.X, source.topRange.Value.Y);
        (config.vignetteBottomRangeStart, config.vignetteBottomRangeEnd) = (source.bottomRange.Value.X, source.bottomRange.Value.Y);
    }

    static void Write<T>(Action<FarshoreEnvConfig, T> copy, FarshoreEnvConfig config, T? target) where T : VolumeComponent
    {
        if (target is not null)
            copy(config, target);
    }

    /// <summary>
    /// With no source the configuration keeps the values it had, so one used again may still hold
    /// those of an earlier state.
    /// </summary>
    static void Read<T>(Action<T, FarshoreEnvConfig> copy, T? source, FarshoreEnvConfig config) where T : VolumeComponent
    {
        if (source is not null)
            copy(source, config);
    }

    /// <summary>
    /// Turns a failed lookup into null, the sign of absence that Write and Read test for.
    /// </summary>
    static T? Of<T>(VolumeProfile profile) where T : VolumeComponent => profile.TryGet<T>(out var component) ? component : null;
}
