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

    protected override void OnSetupClip(TimelineClip clip) => clip.DisplayName = behaviour?.Data is { } data && data ? data.Name : "(天气数据未赋值)";
}

[Serializable]
public sealed class WeatherBehaviour : PlayableBehaviourEx
{
    public FarshoreEnvRecordConfig? Data;
}

/// <summary>Lets one weather come, or go over into the next.</summary>
[Serializable]
public sealed class WeatherMixer : PlayableBehaviourEx
{
    bool isOn;

    protected override void OnPlayableCreateCallback(Playable p) => isOn = false;

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        var (first, second, cross, whole) = (default(FarshoreEnvRecordConfig), default(FarshoreEnvRecordConfig), 0f, 0f);
        for (var i = 0; i < p.InputCount; i++)
            if (p.InputWeight(i) is > 0 and var weight && p.Input(i).Behaviour<WeatherBehaviour>() is { Data: { } data } && data)
            {
                whole += weight;
                (first, second, cross) = first is null ? (data, null, 0) : (first, data, weight);
            }
        if (first is null)
            End();
        else if (FarshoreEnvInterface.instance is { EnvRecord: { } record } land)
        {
            isOn = true;
            land.FrozenWeatherTime(true, this);
            record.Play(first, second ?? first, cross, Mathf.Clamp01(whole));
        }
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => End();

    protected override void OnPlayableDestroyCallback(Playable p) => End();

    void End()
    {
        if (!isOn)
            return;
        isOn = false;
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
    static readonly object locker = new();
    static float shown;

    public float time;
    public bool freezeShadows;

    private protected override object? Target => FarshoreEnvInterface.instance;

    private protected override Action Remember()
    {
        FarshoreEnvInterface.instance!.FrozenWeatherTime(true, locker);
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
        ZShadowCastPass.Instance?.UnableUpdateShadowMap = freezeShadows;
    }
}

public sealed class EnviromentTrack : TrackAssetEx<EnviromentBehaviour>;
public sealed class Enviroment : PlayableAssetEx<EnviromentBehaviour>;

/// <summary>Sets single values of the fog.</summary>
[Serializable]
public sealed class EnviromentBehaviour : ChangeBehaviour
{
    public List<EnvParameter> EnvParameters = [];

    /// <summary>Where each goes, and what it is at the beginning of the clip.</summary>
    List<(VolumeParameter Into, Vector4 Value)>? values;

    private protected override object? Target => FarshoreEnvInterface.instance?.GetPostFogVolume();

    private protected override Action Remember()
    {
        var fog = FarshoreEnvInterface.instance!.GetPostFogVolume()!;
        var before = fog.Parameters.Select(parameter => (parameter, Value: Get(parameter))).Where(each => each.Value != null).ToList();
        return () => before.ForEach(each => Set(each.parameter, each.Value!.Value));
    }

    private protected override void Change()
    {
        values ??= Find(FarshoreEnvInterface.instance!.GetPostFogVolume()!);
        foreach (var (into, value) in values)
            Set(into, value);
    }

    private protected override void Forget() => values = null;

    List<(VolumeParameter, Vector4)> Find(ZPostFogVolume fog)
    {
        var found = new List<(VolumeParameter, Vector4)>();
        foreach (var parameter in EnvParameters)
            if (parameter is { VolumeType: EVolumeType.ZPostFogVolume, ValueType: not EValueType.FLOATRANGE, ParameterName: { } name, Parsed: { } value }
                && typeof(ZPostFogVolume).GetField(name)?.GetValue(fog) is VolumeParameter into)
                found.Add((into, parameter.At(value, progress)));
        return found;
    }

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
    private protected override void Set(ZFarshoreWeatherParamsVolume volume, bool isOn) =>
        (volume.parallaxFogLightColor.Value, volume.parallaxFogLightColor.Overridden) = (default, isOn);
}
