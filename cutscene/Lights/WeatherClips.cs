/*
 * Lets a timeline set weather, hour and fog on the land that FarshoreEnvInterface gives. The
 * weather mixer blends its clips each frame and plays the result on the land's record, while a
 * static field tells which mixer is seen. The hour clip freezes the land's clock and sets the
 * time. The fog clip works out its values when it starts, writes them each frame and restores the
 * old ones when it pauses. What is frozen or kept must be released with the same key.
 */
using Halvor.Rendering;
using Magic;
using VeltEngine;
using VeltEngine.Timeline;
using Action = System.Action;

namespace Cutscene;

// Clips that change hour, weather and fog.

public sealed class WeatherTrack : TrackAssetEx<WeatherMixer, WeatherBehaviour>;

public sealed class Weather : PlayableAssetEx<WeatherBehaviour>
{
    public override ClipCaps Caps => ClipCaps.Blending;

    /// <summary>
    /// A clip without usable data shows the fixed text instead of a name.
    /// </summary>
    protected override void OnSetupClip(TimelineClip clip) => clip.DisplayName = behaviour?.Data is { } data && data ? data.Name : "(天气数据未赋值)";
}

[Serializable]
public sealed class WeatherBehaviour : PlayableBehaviourEx
{
    public FarshoreEnvRecordConfig? Data;
}

/// <summary>Lets one weather come, or go over into the next. A clip without one keeps the last. The land has none of its own meanwhile, also where no clip runs.</summary>
[Serializable]
public sealed class WeatherMixer : PlayableBehaviourEx
{
    /// <summary>Whose weather is seen.</summary>
    static WeatherMixer? shown;

    /// <summary>
    /// True from the first frame that finds a land until End. Pause and destroy both lead to End,
    /// and this lets only the first of them release the land.
    /// </summary>
    bool isOn;

    protected override void OnPlayableCreateCallback(Playable p) => isOn = false;

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        // Weights 0.3 for A and 0.7 for B give first A, second B, cross 0.7 and whole 1: cross is
        // the weight of the later clip.
        var (first, second, cross, whole) = (default(FarshoreEnvRecordConfig), default(FarshoreEnvRecordConfig), 0f, 0f);
        for (var i = 0; i < p.InputCount; i++)
            if (p.InputWeight(i) is > 0 and var weight && p.Input(i).Behaviour<WeatherBehaviour>() is { } clip)
            {
                whole += weight;
                // Turns data that converts to false into a real null, so that the test below lets
                // the next clip take the first place.
                var data = clip.Data ? clip.Data : null;
                (first, second, cross) = first is null ? (data, null, 0) : (first, data, weight);
            }
        // Leaves before isOn is set, so End has nothing to release for a frame without land or
        // record.
        if (FarshoreEnvInterface.instance is not { EnvRecord: { } record } land)
            return;
        isOn = true;
        land.FrozenWeatherTime(true, this);
        // A mixer with no weather to offer gives way to another that is seen; otherwise its
        // PlayNone would wipe out the other's weather. One that has weather takes over.
        if (first is null && shown is not null && shown != this)
            return;
        shown = whole > 0 ? this : null;
        // Whole also counts clips without data, so such a clip alone calls Play with null rather
        // than PlayNone. Weights of 0.8 and 0.6 add up to 1.4 and are cut to 1.
        if (whole > 0)
            record.Play(first, second, cross, Mathf.Clamp01(whole));
        else
            record.PlayNone();
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => End();

    protected override void OnPlayableDestroyCallback(Playable p) => End();

    void End()
    {
        if (!isOn)
            return;
        isOn = false;
        // Another mixer may have taken over meanwhile, and its claim must stay.
        if (shown == this)
            shown = null;
        FarshoreEnvInterface.instance?.FrozenWeatherTime(false, this);
        FarshoreEnvInterface.instance?.EnvRecord?.EndPlayed();
    }
}

public sealed class SetWeatherTimeTrack : TrackAssetEx<SetWeatherTimeBehaviour>;
public sealed class SetWeatherTimeClip : PlayableAssetEx<SetWeatherTimeBehaviour>;

/// <summary>Sets the hour. It stays until the land's own clock goes on.</summary>
[Serializable]
public sealed class SetWeatherTimeBehaviour : ChangeBehaviour
{
    /// <summary>
    /// One key for all behaviours of this kind, so that freezing and releasing name the same
    /// holder.
    /// </summary>
    static readonly object locker = new();
    static float shown;

    public float time;
    public bool freezeShadows;

    private protected override object? Changed => FarshoreEnvInterface.instance;

    private protected override Action Remember()
    {
        FarshoreEnvInterface.instance!.FrozenWeatherTime(true, locker);
        // NaN is unequal to every number, so the next Change sets the hour even if an earlier clip
        // left the same one here.
        shown = float.NaN;
        return () =>
        {
            FarshoreEnvInterface.instance?.FrozenWeatherTime(false, locker);
            ZShadowCastPass.Instance?.UnableUpdateShadowMap = false;
        };
    }

    private protected override void Change()
    {
        // Once is enough, and leaves the light of the hour to others.
        if (shown != time)
            FarshoreEnvInterface.instance?.SetCurWeatherTime24(shown = time, true);
        // Stands outside the test, so it is written at each Change, also when the hour is already
        // set.
        ZShadowCastPass.Instance?.UnableUpdateShadowMap = freezeShadows;
    }
}

public sealed class EnviromentTrack : TrackAssetEx<EnviromentBehaviour>;
public sealed class Enviroment : PlayableAssetEx<EnviromentBehaviour>;

/// <summary>Sets single values of the fog.</summary>
[Serializable]
public sealed class EnviromentBehaviour : PlayableBehaviourEx
{
    public List<EnvParameter> EnvParameters = [];

    /// <summary>Where each goes, and what it is at the beginning of the clip.</summary>
    List<(VolumeParameter Into, Vector4 Value)> values = [];

    protected override void OnPlayableCreateCallback(Playable p) => values = [];

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        if (FarshoreEnvInterface.instance?.GetPostFogVolume() is not { } fog)
            return;
        // Passes over entries for other volumes, ranges, entries without name or parsed value,
        // names that are no public field of the fog, and kinds that Get cannot read.
        foreach (var parameter in EnvParameters)
            if (parameter is { VolumeType: EVolumeType.ZPostFogVolume, ValueType: not EValueType.FLOATRANGE, ParameterName: { } name, Parsed: { } value }
                && typeof(ZPostFogVolume).GetField(name)?.GetValue(fog) is VolumeParameter into && Get(into) is { } before)
            {
                Originals.Keep(into, () => () => Set(into, before));
                // Worked out once, with the progress at the start; the frames then write this same
                // value again.
                values.Add((into, parameter.At(value, progress)));
            }
    }

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        foreach (var (into, value) in values)
            Set(into, value);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        // The list tells what to restore, so it is cleared only afterwards.
        foreach (var (into, _) in values)
            Originals.Restore(into);
        values.Clear();
    }

    /// <summary>
    /// Packs a value into a vector: a number into X, a bool as 1 or 0 in X, a colour into all four.
    /// Null drops the parameter. Set unpacks the same kinds, so a new kind must be added to both.
    /// </summary>
    static Vector4? Get(VolumeParameter parameter) => parameter switch
    {
        VolumeParameter<float> number => new(number.Value, 0),
        VolumeParameter<bool> on => new(on.Value ? 1 : 0, 0),
        VolumeParameter<Color> color => color.Value,
        _ => null,
    };

    static void Set(VolumeParameter parameter, Vector4 value)
    {
        if (parameter is VolumeParameter<float> number)
            number.Value = value.X;
        else if (parameter is VolumeParameter<bool> on)
            on.Value = value.X != 0;
        else if (parameter is VolumeParameter<Color> color)
            color.Value = value;
    }
}

public sealed class DisableDynamicFogTrack : VolumeTrack<DisableDynamicFogBehaviour, ZFarshoreWeatherParamsVolume>;
public sealed class DisableDynamicFogPlayable : PlayableAssetEx<DisableDynamicFogBehaviour>;

/// <summary>Takes the clouds of fog away that drift over the land.</summary>
[Serializable]
public sealed class DisableDynamicFogBehaviour : VolumeBehaviour<DisableDynamicFogBehaviour, ZFarshoreWeatherParamsVolume>
{
    /// <summary>
    /// The colour is written as default either way; only the override follows isOn.
    /// </summary>
    private protected override void Set(ZFarshoreWeatherParamsVolume volume, bool isOn) =>
        (volume.parallaxFogLightColor.Value, volume.parallaxFogLightColor.Overridden) = (default, isOn);
}
