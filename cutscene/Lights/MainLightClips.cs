/*
 * Blends the land's sun, sky and air towards those of the clips, and gives them back afterwards.
 * Each frame the mixer starts from the land's present weather, has each weighted clip build the
 * weather it wants, and lays these over one another in input order in a BlendData. Show then sends
 * the result to the environment manager. While a clip has weight the hour is frozen; End thaws it
 * and resets the land once none has, or on pause or destruction. The roll of the sky pictures is
 * summed apart from the weights.
 */
using DAraz;
using Halvor.Rendering;
using Magic;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that have the sun, the sky and the air of the land.

public sealed class MainLightTrack : TrackAssetEx<MainLightMixer, MainLightBehaviour>;

public sealed class MainLight : PlayableAssetEx<MainLightBehaviour>
{
    public override ClipCaps Caps => ClipCaps.Blending;
}

/// <summary>Curves and colours run through the clip, from 0 to 1.</summary>
[Serializable]
public sealed class LightData
{
    public float SunIntensityValue = 1, ShadowStrengthValue = 1;
    public bool EnableSunIntensityCurve, EnableShadowStrengthCurve;
    public KeyframeCurve SunIntensity = KeyframeCurve.Linear(0, 1, 1, 1), ShadowStrength = KeyframeCurve.Linear(0, 1, 1, 1), SkyIntensity = KeyframeCurve.Linear(0, 1, 1, 1);
    public CustomAngle LightAngle = new();
    public CustomGradient lightColor = new(), SkyColor = new(), AoColor = new();

    /// <summary>
    /// Writes light and colours for a progress from 0 to 1. A switched-off curve counts as 1, so
    /// the plain value stands: value 2 with the curve at 0.5 gives 1, and without it 2. LightAngle
    /// isn't written here, since the mixer blends it separately.
    /// </summary>
    internal void Set(FarshoreEnvConfig weather, float progress)
    {
        weather.sunIntensity = SunIntensityValue * (EnableSunIntensityCurve ? SunIntensity.Evaluate(progress) : 1);
        weather.sunShadowStrength = ShadowStrengthValue * (EnableShadowStrengthCurve ? ShadowStrength.Evaluate(progress) : 1);
        (weather.lightColor, weather.skyColor, weather.aoColor) = (lightColor.Evaluate(progress), SkyColor.Evaluate(progress), AoColor.Evaluate(progress));
        weather.skyIntensity = SkyIntensity.Evaluate(progress);
    }
}

[Serializable]
public sealed class MainLightBehaviour : PlayableBehaviourEx
{
    /// <summary>Seconds in which the pictures of the sky are moved on.</summary>
    const double Step = 1 / 30d;

    public LightData m_LightData = new();
    public FarshoreEnvRecordConfig? m_WeatherCongig;

    /// <summary>How fast the pictures over the sky roll, and how much of them is seen.</summary>
    public KeyframeCurve m_VelocityCurve = new([]), m_OverrideDensity = KeyframeCurve.Constant(0, 1, 0);

    /// <summary>They go back to those of the land at the end.</summary>
    public bool m_TrackToSceneBlendFlag;
    public List<EnvParameter> m_EnvParameters = [];

    static readonly Action<FarshoreEnvRecordConfig, FarshoreEnvRecordConfig> copy = FieldMap.Copy<FarshoreEnvRecordConfig, FarshoreEnvRecordConfig>(FieldMap.Names(typeof(FarshoreEnvRecordConfig)));

    /// <summary>
    /// The clip's own working copy, so that the parameters are never written into the
    /// m_WeatherCongig asset. The clip creates it in Want and destroys it with the playable.
    /// </summary>
    FarshoreEnvRecordConfig? wanted;
    Vector4?[]? values;
    /// <summary>
    /// The clip time up to which the roll is summed, and the sum so far.
    /// </summary>
    double rolledTo, rolled;

    /// <summary>
    /// A curve with fewer than two keys counts as unset and gives full density.
    /// </summary>
    internal float Density => m_OverrideDensity.Length < 2 ? 1 : m_OverrideDensity.Evaluate(progress);

    /// <summary>How far they have rolled by now.</summary>
    internal float Rolled
    {
        get
        {
            if (m_WeatherCongig is not { enableRollSpeedLerp: true } || clip is not { } own)
                return 0;
            // After a jump back the sum no longer fits, so it is built again from the start of the
            // clip.
            if (CurTime < rolledTo)
                (rolledTo, rolled) = (0, 0);
            // Sums speed times fade in fixed steps, so the result depends on the time reached and
            // not on the frame rate. Only whole steps count: at 0.05 s with speed 2 and no fade,
            // one step is taken and rolled is 2 / 30, about 0.067. It stops growing at the clip's
            // end. The mixes are asked in timeline time, the curve in 0 to 1.
            for (; rolledTo + Step <= Math.Min(CurTime, own.Duration); rolledTo += Step)
                rolled += Step * own.EvaluateMixIn(own.Start + rolledTo) * own.EvaluateMixOut(own.Start + rolledTo) * m_VelocityCurve.Evaluate((float)(rolledTo / own.Duration));
            return (float)rolled;
        }
    }

    protected override void OnPlayableCreateCallback(Playable p) => (wanted, values, rolledTo, rolled) = (null, null, 0, 0);

    protected override void OnPlayableDestroyCallback(Playable p)
    {
        if (wanted is not null)
            VeltObject.Destroy(wanted);
    }

    /// <summary>The clip's own weather, or else the present one, with all that the clip says besides.</summary>
    internal FarshoreEnvRecordConfig Want(FarshoreEnvRecordConfig present)
    {
        var own = m_WeatherCongig is { } given && given ? given : null;
        // The clip's own weather is copied once. Without one, the present weather is copied again
        // on each call, because it moves on and the settings that the clip leaves alone must
        // follow it.
        if (wanted is null || own is null)
            copy(own ?? present, wanted ??= new());
        Set(wanted);
        return wanted;
    }

    void Set(FarshoreEnvRecordConfig weather)
    {
        // Parsed once and kept until the playable is created again. Entries that parse to null are
        // skipped, and the light data is written last, so it wins over a parameter for the same
        // field.
        values ??= [.. m_EnvParameters.Select(parameter => parameter.Parsed)];
        // Of two for the same setting the first counts.
        for (var i = values.Length - 1; i >= 0; i--)
            if (values[i] is { } value)
                m_EnvParameters[i].Set(weather, value, progress);
        m_LightData.Set(weather, progress);
    }
}

/// <summary>Leads the land's light to that of the clips and back. The hour stands still meanwhile.</summary>
[Serializable]
public sealed class MainLightMixer : PlayableBehaviourEx
{
    /// <summary>
    /// The fields that blend and take handle. BlendConfig treats the sky layers, the LUT and the
    /// roll flag by hand after them.
    /// </summary>
    static readonly string[] blendable = FieldMap.Blendable(typeof(FarshoreEnvRecordConfig));
    static readonly Action<FarshoreEnvRecordConfig, FarshoreEnvRecordConfig, FarshoreEnvRecordConfig, float> blend = FieldMap.Blend<FarshoreEnvRecordConfig>(blendable);
    static readonly Action<FarshoreEnvRecordConfig, FarshoreEnvRecordConfig> take = FieldMap.Copy<FarshoreEnvRecordConfig, FarshoreEnvRecordConfig>(blendable);

    FarshoreEnvMgr? envMgr_;
    /// <summary>
    /// True from the first weighted clip until End, so that the land is given back once, however
    /// many callbacks call End.
    /// </summary>
    bool isOn;

    internal static string MissingLand => FarshoreEnvInterface.instance is null ? "未找到天气系统" : "未找到天气管理系统";

    protected override void OnPlayableCreateCallback(Playable p) => (envMgr_, isOn) = (null, false);

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        envMgr_ = FarshoreEnvInterface.instance?.EnvMgr;
        if (envMgr_ is null)
            ZDebug.LogError(MissingLand);
    }

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        if (envMgr_ is not { } land || !land || FarshoreEnvInterface.instance is not { } way)
            return;
        BlendData? now = null;
        var rolled = 0f;
        for (var i = 0; i < p.InputCount; i++)
            if (p.Input(i).Behaviour<MainLightBehaviour>() is { } clip)
            {
                // Counted before the weight is looked at, so a clip without weight still adds what
                // it has rolled and the sky doesn't jump back when a clip ends.
                rolled += clip.Rolled;
                if (p.InputWeight(i) is not (> 0 and var weight))
                    continue;
                // Of two that overlap the first stands in full, and the second comes over it.
                var isFirst = now is null;
                (now ??= Begin(way)).BlendConfig(clip, isFirst && HasNext(p, i) ? 1 : weight);
            }
        // No clip has weight, as in a gap between two, so the land gets its own light back.
        if (now is null)
        {
            End();
            return;
        }
        if (now.WeatherConfig.enableRollSpeedLerp)
            now.WeatherConfig.skyOverrideRollSpeed = rolled;
        Show(land, way, now);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => End();

    protected override void OnPlayableDestroyCallback(Playable p) => End();

    /// <summary>
    /// With weights 0.3 and 0.7, the first clip has a next one and is taken in full, then the
    /// second comes over it at 0.7, leaving 0.3 of the first and none of the land. A lone clip at
    /// 0.3 leaves 0.7 of the land.
    /// </summary>
    static bool HasNext(Playable p, int input)
    {
        for (var i = input + 1; i < p.InputCount; i++)
            if (p.InputWeight(i) > 0)
                return true;
        return false;
    }

    BlendData Begin(FarshoreEnvInterface way)
    {
        isOn = true;
        way.FrozenWeatherTime(true, this);
        return new(way);
    }

    static void Show(FarshoreEnvMgr land, FarshoreEnvInterface way, BlendData now)
    {
        var weather = now.WeatherConfig;
        if (land.GetWeatherParamsVolume.Control is { } control)
            control.lightDirect.Overridden = true;
        // Fog, skybox and the like are sent only if the land has a weather or a record; ambient
        // and main light are set in either case.
        if (way.EnvWeather is not null || way.EnvRecord is not null)
        {
            if (way.EnvWeather is null)
                land.SetConfigExtParams(weather);
            land.UpdateFogConfig(weather);
            land.UpdateSkyboxConfig(weather);
            land.UpdateVignetteConfig(weather);
            land.UpdateCloudShadowConfig(weather);
            land.UpdateLensFlareConfig(weather);
            if (weather.GetRecordLut() is { } lut)
                land.SetTargetLut(lut, 0);
        }
        land.SetAmbientColor(weather.skyColor, weather.skyIntensity);
        land.SetMainLight(weather.lightColor, weather.sunIntensity, weather.sunShadowStrength, now.LightAngle);
    }

    void End()
    {
        if (!isOn)
            return;
        isOn = false;
        // The manager may be gone by now, and the hour must be thawed even then, so this check
        // doesn't end the method.
        if (envMgr_ is { } land && land && land.GetWeatherParamsVolume.Control is { } control)
            control.lightDirect.Overridden = false;
        if (FarshoreEnvInterface.instance is not { } way)
            return;
        way.FrozenWeatherTime(false, this);
        way.ResetEnvConfig();
        way.EnvWeather?.Refresh();
    }

    /// <summary>What the clips have made of the land's light by now in this frame.</summary>
    sealed class BlendData
    {
        public readonly FarshoreEnvRecordConfig WeatherConfig;
        public Vector3 LightAngle;

        /// <summary>As the land is at this hour.</summary>
        public BlendData(FarshoreEnvInterface envData)
        {
            var usual = envData.GetWeatherInfo()!;
            (WeatherConfig, LightAngle) = (usual.config, usual.LightAngle);
        }

        public void BlendConfig(MainLightBehaviour clip, float weight)
        {
            // Source and target at once: it holds the land plus the clips laid over it so far, and
            // the next clip builds on that.
            var from = WeatherConfig;
            var to = clip.Want(from);
            // Read before the blend below overwrites these fields. The two sky colours are reduced
            // to the one that shows: a cross of 0.25 gives a colour a quarter of the way to the
            // second.
            var (wasOver, colour, cross, density) = (from.enableSkyOverrideKey, Color.Lerp(from.skyOverrideColor1, from.skyOverrideColor2, from.skyOverrideCross), from.skyOverrideCross, from.skyOverrideDensity);
            if (weight < 1)
                blend(from, to, from, weight);
            else
                take(to, from);
            LightAngle = Vector3.Lerp(LightAngle, clip.m_LightData.LightAngle.Evaluate(clip.progress), Mathf.Clamp01(weight));
            // A LUT can't be mixed here, so it switches over whole as soon as the clip has weight.
            if (to.GetRecordLut() is { } lut)
                from.SetRecordLut(lut);
            from.enableRollSpeedLerp |= to.enableRollSpeedLerp;
            if (clip.m_WeatherCongig is null || !to.enableSkyOverrideKey)
            {
                // What the land has over its sky fades.
                from.skyOverrideDensity = clip.m_WeatherCongig is null ? density : density * (1 - weight);
                return;
            }
            // wasOver was read earlier, so setting the key here doesn't disturb the choice below.
            // The clip's picture goes into the second layer, and its two colours are reduced to
            // one.
            from.enableSkyOverrideKey = true;
            (from.LineBaseTex, from.LineSubTex, from.LineNoiseTex, from.UseSkyCrack, from.UseSkyCrackWsUv) = (to.LineBaseTex, to.LineSubTex, to.LineNoiseTex, to.UseSkyCrack, to.UseSkyCrackWsUv);
            (from.skyOverrideTexture02, from.skyOverrideColor2) = (to.skyOverrideTexture01, Color.Lerp(to.skyOverrideColor1, to.skyOverrideColor2, to.skyOverrideCross));
            // With a sky already there, the cross leads from it to the clip's by weight. If the
            // clip is to go back to the land, the cross in its ease-out is the earlier one times 1
            // - weight: 0.5 at weight 0.4 gives 0.3. With none there, both layers get the clip's
            // picture, and only density rises with the weight.
            if (wasOver)
            {
                (from.skyOverrideColor1, from.skyOverrideCross) = (colour, clip.m_TrackToSceneBlendFlag && IsGoing(clip) ? cross * (1 - weight) : weight);
                from.skyOverrideDensity = Mathf.Lerp(density, clip.Density, weight);
            }
            else
                (from.skyOverrideTexture01, from.skyOverrideColor1, from.skyOverrideCross, from.skyOverrideDensity) = (to.skyOverrideTexture01, to.skyOverrideColor1, 0, clip.Density * weight);
        }

        /// <summary>
        /// In the ease-out: for a clip of 10 s with 2 s of it, progress above 0.8.
        /// </summary>
        static bool IsGoing(MainLightBehaviour clip) => clip.clip is { } own && clip.progress > 1 - own.EaseOutDuration / own.Duration;
    }
}
