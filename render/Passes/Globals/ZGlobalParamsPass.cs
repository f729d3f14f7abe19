/*
 * Publishes global values, textures and keywords for shaders. OnInitialize refuses to start
 * without its three lookup tables. On each run OnSetup sends the settings again only while
 * isSettingsDirty holds, but sends what hangs on the camera every time. Draw issues no commands
 * and only calls WeatherCallBack, while OnCleanup turns off the dithering keyword that OnSetup may
 * have turned on.
 */
using Orvex.Core;

namespace Halvor.Rendering;

/// <summary>Brings the look that the whole game shares to the shaders. It draws nothing.</summary>
public sealed partial class ZGlobalParamsPass : ZScriptableRendererPassSingleton<ZGlobalParamsPass>
{
    const string DitheringKeyword = "_ENABLE_DITHERING", TintTestKeyword = "_AUTOSHADOW_USE_DEBUG";
    const int ShadowedLights = 6;

    [SerializeField] ZGlobalLutSettings m_LutSettings = new();
    [SerializeField] ZGlobalCreatureSettings m_CreatureSettings = new();
    [SerializeField] Texture2D? m_TemporalDitherTexture;
    /// <summary>What shiny things mirror where nobody has taken pictures.</summary>
    [SerializeField] Cubemap? m_GlobalReflectionProbe;
    [SerializeField] ZGlobalLightParamsSettings m_LightSettings = new();
    [SerializeField] ZGlobalFogParamsSettings m_FogSettings = new();
    [SerializeField] ZGlobalAreaEffectSettings m_AreaEffectSettings = new();
    [SerializeField] float m_EffectSpeed = 1;
    [SerializeField] ZGlobalCloudShadowSettings m_CloudShadowSettings = new();
    [SerializeField] ZGlobalSkillElementSettings m_SkillElementSettings = new();
    [SerializeField] ZGlobalDitheringSettings m_Dithering = new();
    [SerializeField] ZGlobalMiscParamsSettings m_MiscSettings = new();
    [SerializeField] Texture2D? ditherTex_;
    Random random = new(0);
    GlobalCharacterLight? m_CharacterLight;

    public Action<bool, Vector3>? WeatherCallBack { get; set; }

    public ZGlobalLightParamsSettings LightParamsSettings => m_LightSettings;
    public ZGlobalCloudShadowSettings CloudShadowSettings => m_CloudShadowSettings;

    public void SetGlobalCreatureOutlineWidth(float width) => m_CreatureSettings.OutlineWidth = width;
    public float GetGlobalCreatureOutlineWidth() => m_CreatureSettings.OutlineWidth;
    public bool GetGlobalRealtimeBakeSetting() => m_LightSettings.EnableRealtimeBake;
    public void SetGlobalRealtimeBakeSetting(bool enable) => m_LightSettings.EnableRealtimeBake = enable;
    /// <summary>
    /// The element's number is the index into the array. An index outside it gives null, as does an
    /// empty slot, so callers must handle an element without data.
    /// </summary>
    public ZElementEffectData? GetElementAttribute(ElementType type) => m_SkillElementSettings.ZElementEffectDatas.ElementAtOrDefault((int)type);
    public bool GetDithering() => m_Dithering.m_Enable;
    public float GetDitheringIntensity() => m_Dithering.m_Intensity;

    public void UpdateCharacterLight(bool enable, Light light) => (m_CharacterLight ??= new()).SetLightInfo(enable, light);

    public override bool OnInitialize()
    {
        Shader.SetGlobalFloat(Ids.AdditionLightMax, m_LightSettings.MaxLightIntensity);
        // The checks stop at the first table that is missing, so one error is logged at a time,
        // and the LUT parameters below are sent only when all three tables exist.
        if (Missing(m_LutSettings.lutHair, "HairLut") || Missing(m_LutSettings.lutOutfitAndSkin, "OutfitAndSkinLut") || Missing(m_LutSettings.lutMonster, "MonsterLut"))
            return false;
        UpdateLutParams();
        UpdateDefaultReflectionProbe();
        Span<Matrix4x4> none = stackalloc Matrix4x4[ShadowedLights];
        none.Fill(Matrix4x4.Identity);
        Shader.SetGlobalMatrices(Ids.VolumeShadows, none);
        return true;

        static bool Missing(Texture2D? table, string name)
        {
            if (table is null)
                ZDebug.LogError($"{name} is null");
            return table is null;
        }
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => true;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (isSettingsDirty)
        {
            if (m_TemporalDitherTexture is { } noise)
                cmd.SetGlobalTexture(Ids.DitherNoise, noise);
            UpdateLightParams(m_LightSettings);
            UpdateWaterSpecularAttenuation(m_LightSettings);
            UpdateFogParams();
            Shader.SetGlobalFloat(Ids.TerrainBaseHeight, m_MiscSettings.terrainHeight);
            UpdateEffectParams();
            UpdateOutlineParams();
            UpdateCloudShadowParams();
        }
        CharacterLight.UpdateVolume();
        // Zeroing the fourth column takes the camera's position out of the view matrix and leaves
        // its rotation. The inverse therefore turns clip space into offsets from the camera in
        // world axes, not into world positions.
        var view = renderingData.cameraData.GetViewMatrix();
        (view.M03, view.M13, view.M23, view.M33) = (0, 0, 0, 1);
        cmd.SetGlobalMatrix(Ids.NormalReconstruction, (renderingData.cameraData.GetProjectionMatrix() * view).Inverse);
        Shader.SetGlobalFloat(Ids.CameraFov, renderingData.cameraData.camera.FieldOfView);
        Shader.SetGlobalVector(Ids.FreeWay, FreeWay(renderingData.cameraData.camera.Transform, GameContext.SceneCenterPos));
        Shader.SetGlobalFloat(Ids.EffectSpeed, m_EffectSpeed);
        // Returning here leaves the keyword off, since OnCleanup clears it after each use.
        // UpdateDithering relies on this test for a texture that is not null.
        if (!m_Dithering.m_Enable || m_Dithering.m_Intensity <= 0 || ditherTex_ is null || GlobalParameters.SceneLowQuality)
            return;
        cmd.SetKeyword(DitheringKeyword, true);
        UpdateDithering(renderingData.cameraData.cameraTargetDescriptor.Width, renderingData.cameraData.cameraTargetDescriptor.Height);
    }

    /// <summary>Where the weather colours nothing, whoever does so instead is asked.</summary>
    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Without a weather volume the pattern does not match, so the callback runs only for a
        // volume that exists and has its weather system switched off.
        if (FetchVolume<ZWeatherVolume>() is { useWeatherSystem.Value: false })
            WeatherCallBack?.Invoke(false, renderingData.cameraData.camera.Transform.Position);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => cmd.SetKeyword(DitheringKeyword, false);

    public override void OnDispose()
    {
        Shader.DisableKeyword(TintTestKeyword);
        WeatherCallBack = null;
    }

    /// <summary>
    /// Where trees make room, seen from above: direction, metres, and 1 / metres, which is below 0 for an eye that follows nobody. It leads
    /// to the player, or a little ahead of such an eye and of his own.
    /// </summary>
    static Vector4 FreeWay(Transform eye, Vector3 player)
    {
        const float ahead = 2, nearest = 0.2f, farthest = 14;
        var toPlayer = player - eye.Position;
        var reach = MathF.Sqrt(toPlayer.X * toPlayer.X + toPlayer.Z * toPlayer.Z);
        // Height does not count in reach. The weight is 0 at 0.2 m, where the way is 2 m along the
        // eye's view, and 1 at 0.4 m, where it leads to the player. It is 1 at 13 m and back at 0
        // at 14 m, so the way fades instead of jumping.
        var way = Vector3.Lerp(eye.Forward * ahead, toPlayer, MathF.Min((reach - nearest) / nearest, farthest - reach));
        // The floor of 0.01 keeps the divisions finite when the eye looks straight down and the
        // way has no extent on the ground.
        var length = MathF.Max(MathF.Sqrt(way.X * way.X + way.Z * way.Z), 0.01f);
        // At 13 m the last part is 1 / 13, about 0.077. At 14 m, with a level view, length is 2
        // and the last part is -0.5.
        return new(way.X / length, way.Z / length, length, (reach < farthest ? 1 : -1) / length);
    }

    void UpdateDithering(int width, int height)
    {
        // The first two parts tell how often the texture fits into the target: 1920 pixels over a
        // texture 64 wide give 30. The cast keeps the fraction, and the two random parts shift the
        // pattern from call to call.
        Shader.SetGlobalVector(Ids.Dithering1, new Vector4((float)width / ditherTex_!.Width, (float)height / ditherTex_.Height, random.NextSingle(), random.NextSingle()));
        Shader.SetGlobalFloat(Ids.Dithering2, m_Dithering.m_Intensity);
        Shader.SetGlobalTexture(Ids.DitheringTex, ditherTex_);
    }
}
