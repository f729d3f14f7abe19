/*
 * Keeps the scene's weather in a control volume, reached through the proxy GetWeatherParamsVolume,
 * and carries the result to the renderer. Init has to bind the proxy to that volume, since the
 * setters do nothing while its Control is null. Update moves the timed values on, then LateUpdate
 * blends the volumes at the main camera and applies weather and rain. The setters for ambient and
 * main light write to the control volume and apply at once, while the config methods only pass
 * their argument to the proxy. OnDestroy resets shader globals, because those outlive the scene,
 * and frees the material copies.
 */
namespace Halvor.Rendering;

/// <summary>
/// Brings a scene's environment to what draws it: in every frame the settings that its volumes agree on go to the sun, the sky
/// and the values that all shaders read. Others change the environment through it.
/// </summary>
public sealed partial class FarshoreEnvMgr : VeltBehaviour
{
    /// <summary>
    /// Capacities handed to both material glues, for the sky and for the layered fog.
    /// </summary>
    const int MostTextures = 8, MostValues = 128, MostKeywords = 8;
    const float LeastIntensity = 0.0001f;

    [SerializeField] Volume? controlVolumn;
    [SerializeField] FarshoreEnvTimeOfDay? timeOfDay;
    [SerializeField] ZGlobalParamsMono? globalParams;
    [SerializeField] Material? skyboxMat;
    /// <summary>Of fog that lies in layers over low ground, and what shows it.</summary>
    [SerializeField] Material? parallaxFogMat;
    [SerializeField] MeshRenderer?[] parallaxFogRenderers = [];
    [SerializeField] Light? mainLight;
    /// <summary>Lamps of all grades, and those that only the higher ones can afford.</summary>
    [SerializeField] LightGroup[] lightingGroups_ = [], lightingGroupsPC_ = [];
    public FarshoreCloudShadow? cloudshadowConfig;
    public ZReflectionCaptureManager? captureManager;
    public Transform?[] lightingGroups = [];
    public KeyframeCurve? m_MulintensityCurve;
    public SceneShadingModel sceneShadingModel;
    /// <summary>
    /// Both stay null until SkyGlue or FogGlue is first read, so a scene that never asks for a copy
    /// makes none and OnDestroy has nothing to dispose.
    /// </summary>
    MaterialParameterGlue? skyboxMatGlue_, parallaxFogMatGlue_;

    /// <summary>A played scene has the light; looping weather leaves it alone.</summary>
    public bool IsCutscene { get; set; }
    // Added to what the volumes say.
    public float SunIntensityOffset, EnvIntensityOffset, CharSunIntensityOffset, CharEnvIntensityOffset;

    public FarshoreEnvTimeOfDay? TimeOfDay => timeOfDay;
    public Volume? ControlVolumn => controlVolumn;
    public ZGlobalParamsMono? GlobalParams => globalParams;
    public FarshoreEnvVolumeProxy GetWeatherParamsVolume { get; } = new();

    /// <summary>The sky's own copy of its material.</summary>
    public Material? GetCurrentSkyboxMaterial => SkyGlue?.Mat;

    /// <summary>
    /// These three give whatever the proxy holds at the moment of the call, which can be null, so
    /// callers have to check. FarshoreEnvPostCom keeps the vignette that it gets here.
    /// </summary>
    public ZPostFogVolume? GetFogVolume() => GetWeatherParamsVolume.PostFog;
    public ZColorGradingVolume? GetColorGrading() => GetWeatherParamsVolume.ColorGrading;
    public ZVignetteVolume? GetVignetteCom() => GetWeatherParamsVolume.Vignette;

    /// <summary>
    /// Made on first use and then kept. Without a skyboxMat the result is null and nothing is
    /// stored, so a material assigned later is still picked up.
    /// </summary>
    MaterialParameterGlue? SkyGlue => skyboxMatGlue_ ??= skyboxMat is { } material ? new(material, needClone: true, MostTextures, MostValues, MostKeywords) : null;

    /// <summary>The fog's own copy of its material.</summary>
    public Material? GetCurrentParallaxFogMaterial => FogGlue?.Mat;

    MaterialParameterGlue? FogGlue
    {
        get
        {
            // One test for two cases: the copy exists and is returned, or there is no source
            // material and the null field is returned.
            if (parallaxFogMatGlue_ is not null || parallaxFogMat is not { } material)
                return parallaxFogMatGlue_;
            parallaxFogMatGlue_ = new(material, needClone: true, MostTextures, MostValues, MostKeywords);
            // The renderers must be switched to the copy, or they would go on drawing the
            // serialized material and show no change made to the copy. This happens once, when the
            // copy is made, so a renderer has to be in the array by then. Empty slots are skipped.
            foreach (var renderer in parallaxFogRenderers)
                renderer?.SharedMaterial = parallaxFogMatGlue_.Mat;
            return parallaxFogMatGlue_;
        }
    }

    /// <summary>
    /// Has to run before the setters can have an effect, as it gives the proxy its volume.
    /// </summary>
    public void Init()
    {
        RenderSettings.Sun = mainLight;
        GetWeatherParamsVolume.Init(controlVolumn, true);
    }

    protected override void Update()
    {
        CrossLut();
        // Moves in a straight line, so a full change takes RainFade seconds. Rain that stops after
        // half that time has reached 0.5 and falls from there without a jump. The clamp holds it
        // at 0 or 1 once it has arrived.
        rain = Mathf.Clamp01(rain + Time.DeltaTime / RainFade * (rains ? 1 : -1));
    }

    /// <summary>Stages and talks that end in this frame leave nothing of their light in its picture.</summary>
    protected override void LateUpdate()
    {
        // The blend must come before the two calls below, which would otherwise work with the
        // previous frame's mixture. With no main camera it is skipped and the last mixture stays
        // in use.
        if (Camera.Main is { } camera)
            Volumes.Update(camera.Transform, -1);
        ApplyWeatherParams();
        ApplyRain();
    }

    protected override void OnDestroy()
    {
        // The next scene may have no weather of its own.
        (rains, rain) = (false, 0);
        // Runs after both rain fields are cleared, so that the values it sends out are those of
        // dry weather.
        ApplyRain();
        // Global textures stay set after this object is gone, so each rain slot is given a plain
        // black one in place of this scene's picture.
        foreach (var (id, _) in rainTextures)
            Shader.SetGlobalTexture(id, Texture2D.Black);
        ForgetCreatureLight();
        // Uses the fields and not SkyGlue or FogGlue, which would create a copy just to dispose of
        // it.
        skyboxMatGlue_?.Dispose();
        parallaxFogMatGlue_?.Dispose();
        GetWeatherParamsVolume.Release();
    }

    /// <summary>
    /// Does nothing in a scene without a timeOfDay.
    /// </summary>
    public void SetLoopTime01(float time) => timeOfDay?.UpdateTime01(time);

    /// <summary>
    /// Stores the sky's colour and intensity in the control volume, then applies them in the same
    /// call, so the change does not wait for LateUpdate.
    /// </summary>
    public void SetAmbientColor(Color skyColor, float skyIntensity)
    {
        if (GetWeatherParamsVolume.Control is not { } control)
            return;
        (control.ambientSkyColor.Value, control.ambientSkyIntensity.Value) = (skyColor, skyIntensity);
        // Relies on Effective being set whenever Control is; only Control is checked above.
        ApplyAmbient(GetWeatherParamsVolume.Effective!);
    }

    /// <summary>
    /// Stores colour, intensity and shadow strength, and leaves the angles and the applying to
    /// SetMainLightAngle.
    /// </summary>
    public void SetMainLight(Color lightColor, float sunIntensity, float sunShadowStrength, Vector3 angles)
    {
        if (GetWeatherParamsVolume.Control is not { } control)
            return;
        (control.lightColor.Value, control.sunIntensity.Value, control.shadowStrength.Value) = (lightColor, sunIntensity, sunShadowStrength);
        // Must come last: it applies the whole light, so values written after it would wait for
        // the next LateUpdate.
        SetMainLightAngle(angles);
    }

    /// <summary>
    /// Also usable alone to turn the sun; colour, intensity and shadow strength then keep their
    /// values in the control volume.
    /// </summary>
    public void SetMainLightAngle(Vector3 angles)
    {
        if (GetWeatherParamsVolume.Control is not { } control)
            return;
        control.lightDirect.Value = angles;
        ApplyMainLight(GetWeatherParamsVolume.Effective!);
    }

    /// <summary>
    /// This method and the Update methods below each hand one group of settings to the proxy, so a
    /// caller can change the fog, say, and leave the light as it is. They call no Apply method here
    /// and leave that to LateUpdate.
    /// </summary>
    public void UpdateCreatureConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.UpdateCreatureConfig(config);
    public void UpdateLightConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.UpdateLightingConfig(config);
    public void UpdateAmbientConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.UpdateAmbientConfig(config);
    public void UpdateLensFlareConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.UpdateLensFlareConfig(config);
    public void UpdateFogConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.UpdateFogConfig(config);
    public void UpdateSkyboxConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.UpdateSkyboxConfig(config);
    public void UpdateVignetteConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.UpdateVignetteConfig(config);
    public void UpdateCloudShadowConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.UpdateCloudShadowConfig(config);

    /// <summary>
    /// The Get methods go the other way and write into the config that the caller passes in. That
    /// lets GetConfig collect group after group in one object.
    /// </summary>
    public void GetCreatureConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.GetCreatureConfig(config);
    public void GetLightConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.GetLightingConfig(config);
    public void GetAmbientConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.GetAmbientConfig(config);
    public void GetFogConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.GetFogConfig(config);
    public void GetSkyboxConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.GetSkyboxConfig(config);
    public void GetVignetteConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.GetVignetteConfig(config);
    public void GetCloudShadowConfig(FarshoreEnvConfig config) => GetWeatherParamsVolume.GetCloudShadowConfig(config);

    /// <summary>
    /// Switches only the enabled value and leaves the other flare settings alone. Without a lens
    /// flare in the proxy the call has no effect.
    /// </summary>
    public void EnableLensflare(bool enable) => GetWeatherParamsVolume.LensFlare?.enabled.Value = enable;

    /// <summary>The whole present state.</summary>
    public void GetConfig(FarshoreEnvRecordConfig config)
    {
        // Each call fills its own group of the same object, so a new group of settings needs its
        // call here too, or a recorded state would lack it.
        GetCreatureConfig(config);
        GetLightConfig(config);
        GetAmbientConfig(config);
        GetFogConfig(config);
        GetSkyboxConfig(config);
        GetVignetteConfig(config);
        GetCloudShadowConfig(config);
        GetConfigExtParams(config);
    }
}
