/*
 * Bends an hour through timeMap into CurTime24 and builds the state of light and sky from it. Init
 * and SetTime01 go through SetTime24, which ends in Refresh: that tells the manager the time,
 * fills EnvConfig from the curves and hands it over, then sets the lamps and the colour tables.
 * All these steps read CurTime24, so setting it directly shows only after Refresh. Without a
 * manager, EnvConfig is still filled.
 */
using Orvex.Core;

namespace Halvor.Rendering;

/// <summary>Turns an hour into a whole state of light and sky, from curves over the day. It never moves on by itself.</summary>
public sealed partial class FarshoreEnvWeatherCom : FarshoreEnvComponent
{
    static readonly int envTime = Shader.PropertyId("_EnvTime");

    /// <summary>
    /// Built once for the type: it pairs the public curves and gradients with fields of the
    /// configuration, and "a&gt;b" sends a to a field of another name. timeMap is left out because
    /// it only bends the hour, the other five because EvaluateCurves sets what comes of them
    /// itself.
    /// </summary>
    static readonly Action<FarshoreEnvWeatherCom, FarshoreEnvConfig, float, float> evaluate = FieldMap.Evaluate<FarshoreEnvWeatherCom, FarshoreEnvConfig>(
        [.. typeof(FarshoreEnvWeatherCom).GetFields().Where(field => field.FieldType == typeof(KeyframeCurve) || field.FieldType == typeof(CustomGradient)).Select(field => field.Name switch
        {
            nameof(emissionColor) => $"{nameof(emissionColor)}>{nameof(FarshoreEnvConfig.emissionInt)}",
            nameof(envRimColor) => $"{nameof(envRimColor)}>{nameof(FarshoreEnvConfig.weatherRimColor)}",
            var name => name,
        }).Except([nameof(timeMap), nameof(SkyDarkening), nameof(skyboxFogVerticalExponent), nameof(skyboxFogDensity), nameof(stageShadowNearColorHSV), nameof(stageShadowFarColorHSV)])]);

    [SerializeField] bool frozenTime;
    [SerializeField] bool autoUpdate;
    [SerializeField] float time;
    /// <summary>From the hour that is asked for to the one that is shown, so that a sunset can last.</summary>
    public KeyframeCurve timeMap = KeyframeCurve.Linear(0, 0, 24, 24);
    /// <summary>
    /// LutsAt needs these times to rise in this order. An End equal to its Start makes the change
    /// sudden, as the division there gives infinity, which is held to 1.
    /// </summary>
    public float DaytimeStart = 5, DaytimeEnd = 7, EveningStart = 16, EveningEnd = 17, NightStart = 17.5f, NightEnd = 19;
    /// <summary>Tables of colours. The higher grades have their own, if a scene brings them.</summary>
    public Texture? DaytimeLut3D, EveningLut3D, NightLut3D, DaytimeLut2D, EveningLut2D, NightLut2D;
    /// <summary>When the lamps of all grades shine, and those of the higher ones.</summary>
    public LightGroupActiveEvent?[] lightGroupActiveEvents = [], lightGroupActiveEventsPC = [];

    public float CurTime24 { get; set; }
    public float EditorTime { get => time; set => time = value; }
    /// <summary>The state at the present hour; null before the first.</summary>
    public FarshoreEnvConfig? EnvConfig { get; private set; }

    float CurTime01 => CurTime24 / 24;

    /// <summary>
    /// Forced, so that a frozen scene also gets its first state.
    /// </summary>
    public override void Init() => SetTime24(time, true);

    /// <param name="isForced">Also while the time is frozen.</param>
    public void SetTime24(float time24, bool isForced)
    {
        if (frozenTime && !isForced)
            return;
        CurTime24 = timeMap.Evaluate(time24);
        Refresh();
    }

    /// <summary>Shows the present hour again, after others have changed the light.</summary>
    public void Refresh()
    {
        envMgr_?.SetLoopTime01(CurTime01);
        EvaluateCurves();
        UpdateLightGroups();
        UpdateLuts();
    }

    public void SetTime01(float time01) => SetTime24(time01 * 24, false);
    public void IsFrozenTime(bool value) => frozenTime = value;
    public void SetAutoUpdate(bool value) => autoUpdate = value;

    void EvaluateCurves()
    {
        // One object, written over at each refresh, so whoever keeps it sees the new hour.
        EnvConfig ??= new FarshoreEnvConfig();
        if (FarshoreEnvInterface.instance is { RefreshRain: true } environment)
        {
            environment.UpdateDefaultRain();
            environment.RefreshRain = false;
        }
        evaluate(this, EnvConfig, CurTime24, CurTime01);
        EnvConfig.SkyDarkening = SkyDarkening.Evaluate(CurTime01);
        EnvConfig.skyFogParams = new Vector2(skyboxFogVerticalExponent.Evaluate(CurTime24), skyboxFogDensity.Evaluate(CurTime24));
        EnvConfig.stageShadowNearColorHSV = (Vector3)(Vector4)stageShadowNearColorHSV.Evaluate(CurTime01);
        EnvConfig.stageShadowFarColorHSV = (Vector3)(Vector4)stageShadowFarColorHSV.Evaluate(CurTime01);
        if (envMgr_ is not { } manager)
            return;
        manager.UpdateCreatureConfig(EnvConfig);
        manager.UpdateLightConfig(EnvConfig);
        manager.UpdateAmbientConfig(EnvConfig);
        manager.UpdateFogConfig(EnvConfig);
        manager.UpdateSkyboxConfig(EnvConfig);
        manager.UpdateVignetteConfig(EnvConfig);
        manager.UpdateCloudShadowConfig(EnvConfig);
        manager.UpdateOceanConfig(EnvConfig);
    }

    void UpdateLightGroups()
    {
        UpdateLightGroups(lightGroupActiveEventsPC, isPC: true);
        UpdateLightGroups(lightGroupActiveEvents, isPC: false);
        // X is the present hour and Y the start of the first lamps, or 0 where the list is empty
        // or begins with null.
        Shader.SetGlobalVector(envTime, new Vector4(CurTime24, lightGroupActiveEvents is [{ } first, ..] ? first.startTime : 0, 0.00001f));
    }

    void UpdateLightGroups(ReadOnlySpan<LightGroupActiveEvent?> events, bool isPC)
    {
        // Null entries are passed over but still counted, so that i stays the group's index for
        // the manager.
        for (var i = 0; i < events.Length; i++)
            if (events[i] is { } shining)
            {
                // Null means dark. On low quality the lamps of the higher grades are switched off,
                // not skipped, so that those already lit go out.
                var weight = isPC && GlobalParameters.SceneLowQuality ? null : shining.WeightAt(CurTime24);
                envMgr_?.ActiveLightGroupByIndex(i, weight is not null, weight ?? 0, isPC);
            }
    }

    void UpdateLuts()
    {
        if (envMgr_?.GetColorGrading() is not { } grading)
            return;
        (grading.CurrentLut.Value, grading.TargetsLut.Value, grading.LutAlpha.Value) = LutsAt(CurTime24);
    }

    /// <summary>From which table to which, and how far.</summary>
    internal (Texture? Current, Texture? Target, float Alpha) LutsAt(float hour)
    {
        var isPlain = GlobalParameters.SceneLowQuality;
        var (day, evening, night) = (Choose(DaytimeLut3D, DaytimeLut2D), Choose(EveningLut3D, EveningLut2D), Choose(NightLut3D, NightLut2D));
        // With the starting times, 6 gives night to day at 0.5, 12 the full day, 16.5 day to
        // evening at 0.5 and 18.25 evening to night at 0.5. Full night keeps the pair with which
        // the last case ends, so nothing jumps at NightEnd.
        if (hour > NightEnd || hour <= DaytimeStart)
            return (evening, night, 1);
        if (hour <= EveningStart)
            return (night, day, Share(DaytimeStart, DaytimeEnd));
        if (hour <= NightStart)
            return (day, evening, Share(EveningStart, EveningEnd));
        return (evening, night, Share(NightStart, NightEnd));

        // The 2D table is used only above low quality, and the 3D one stands in where it is
        // missing.
        Texture? Choose(Texture? plain, Texture? fine) => isPlain ? plain : fine ?? plain;
        float Share(float start, float end) => Mathf.Clamp01((hour - start) / (end - start));
    }
}
