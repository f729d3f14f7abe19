namespace Halvor.Rendering;

public sealed partial class FarshoreEnvRecordCom
{
    static readonly Action<FarshoreEnvRecordConfig, FarshoreEnvRecordConfig, FarshoreEnvRecordConfig, float> blend =
        FieldMap.Blend<FarshoreEnvRecordConfig>(FieldMap.Blendable(typeof(FarshoreEnvRecordConfig)));
    // Pictures and switches are those of the new weather from the first moment.
    static readonly Action<FarshoreEnvRecordConfig, FarshoreEnvRecordConfig> take = FieldMap.Copy<FarshoreEnvRecordConfig, FarshoreEnvRecordConfig>(
    [
        "EnableRain", "NoiseNormalMap", "EnableSplash", "SplashTexture", "EnablePostRain", "PostRainTexture", "Splash2Texture", "SceneHeightMap", "HomeCube",
        "enableSkyOverrideKey", "skyOverrideTexture01", "skyOverrideTexture02", "LineBaseTex", "LineSubTex", "LineNoiseTex", "UseSkyCrack", "UseSkyCrackWsUv",
        "MinPos", "HeightMapSize", "HeightBias",
    ]);

    static readonly Action<FarshoreEnvRecordConfig, ZGlobalLightParamsSettings> rimLight = FieldMap.Copy<FarshoreEnvRecordConfig, ZGlobalLightParamsSettings>(
        ["RL_Threshold", "RL_Intensity", "RL_BaseReflectFraction", "RL_GroundAttenuation", "RL_BacklightAttenuation", "RL_ZenithAttenuation", "RL_Exponent", "RL_LightColor"]);

    FarshoreEnvRecordConfig? envConfig_;

    /// <summary>The mixture that is shown.</summary>
    public FarshoreEnvRecordConfig? EnvConfig => envConfig_;

    /// <summary>How the volume of other weathers was before a played scene took it.</summary>
    (bool Enabled, float Weight)? usual;

    /// <summary>A played scene has a weather of its own, or is between two, until it ends.</summary>
    /// <param name="first">null keeps what was there last</param>
    /// <param name="weight">how much of it there is</param>
    public void Play(FarshoreEnvRecordConfig? first, FarshoreEnvRecordConfig? second, float cross, float weight)
    {
        Weigh(weight);
        if (first is not null)
            UpdateEnvConfig(first, second ?? first, cross, false);
    }

    /// <summary>A played scene has no weather now, whatever the land has.</summary>
    public void PlayNone()
    {
        if (Weigh(0))
            envMgr_?.StopRain();
    }

    public void EndPlayed()
    {
        if (usual is not var (enabled, weight) || dayAndNightEnvVolumn_ is not { } volume)
            return;
        // A weather that came meanwhile fades in now.
        (volume.Enabled, volume.Weight, usual) = (enabled || crossAction_ != null, weight, null);
        ResetInfos();
        ResetTargetEnvConfig();
    }

    public void UpdateEnvConfig(int curIndex, int tarIndex, float cross, bool forceToSceneVolume)
    {
        if (Record(curIndex) is { } current && Record(tarIndex) is { } target)
            UpdateEnvConfig(current, target, cross, forceToSceneVolume);
    }

    /// <param name="forceToSceneVolume">Past the volume that holds other weathers.</param>
    public void UpdateEnvConfig(FarshoreEnvRecordConfig curData, FarshoreEnvRecordConfig tarData, float cross, bool forceToSceneVolume)
    {
        curLoopWeatherData_ = curData.EnableLoopData ? curData.LoopData : g_DefaultLoopWeatherData;
        tarLoopWeatherData_ = tarData.EnableLoopData ? tarData.LoopData : g_DefaultLoopWeatherData;
        currentConfigCrossValue_ = cross;
        var config = envConfig_ ??= new FarshoreEnvRecordConfig();
        blend(curData, tarData, config, Mathf.Clamp01(cross));
        take(tarData, config);
        if (FarshoreEnvInterface.instance is { } way)
            way.RefreshRain = !tarData.EnableRain;

        envMgr_?.UpdateRainConfig(config);
        envMgr_?.UpdateHomeConfig(config);
        if (enableDayAndNightCorss_ && !forceToSceneVolume)
        {
            envVolumeProxy_.Activate(tarData.isWhole);
            envVolumeProxy_.UpdateConfig(config);
            if (envVolumeProxy_.Control is { } control)
                (control.RingOpacity.Value, control.CloudHOpacity.Value, control.CloudSOpacity.Value, control.CloudZOpacity.Value) =
                    (config.RingOpacity, config.CloudHOpacity, config.CloudSOpacity, config.CloudZOpacity);
            if (envVolumeProxy_.ColorGrading is { } grading)
                grading.GreyScale.Value = config.ColorGradingGreyScale;
            return;
        }
        if (envMgr_ is null)
            return;
        if (curData.EnableRimData && tarData.EnableRimData && (envMgr_.GlobalParams?.GlobalParameters ?? ZGlobalParamsPass.Instance?.LightParamsSettings) is { } look)
            rimLight(config, look);
        envMgr_.GetWeatherParamsVolume.UpdateConfig(config);
        envMgr_.UpdateOceanConfig(config);
        envMgr_.SetConfigExtParams(config);
        if (enableDayAndNightCorss_ || envMgr_.TimeOfDay is not { } day)
            return;
        (day.Latitude, day.Longitude) = (config.Latitude, config.Longitude);
        day.UpdateTime24(config.LightingTime);
    }

    /// <summary>False where no volume holds other weathers.</summary>
    bool Weigh(float weight)
    {
        if (dayAndNightEnvVolumn_ is not { } volume)
            return false;
        usual ??= (volume.Enabled, volume.Weight);
        (volume.Enabled, volume.Weight) = (true, weight);
        return true;
    }
}
