/*
 * Drives a lamp made for the cutscene, and a line drawn through an object's children. The light
 * track creates one lamp, switched off, when it is bound, and its clips share it: each takes it
 * from the track on play, sets it up, updates it per frame and switches it off on pause. The line
 * clip gets its object from the binding instead, redraws it each frame and empties it on pause.
 */
using DAraz;
using Halvor.Rendering;
using Magic;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;
using ZResource;
using LightType = VeltEngine.LightType;
using LineRenderer = VeltEngine.LineRenderer;

namespace Cutscene;

// Clips with a lamp of their own.

public sealed class DynamicLightTrack : TrackAssetEx<DynamicLightBehaviour>, ICutsceneVolumeBindable
{
    const string Address = "cutscene/cutscene_dynamic_light";

    [NonSerialized] public Light? Light;
    [NonSerialized] public MultiLight? MultiLight;

    public async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource)
    {
        if (await ZResLoader.Instance.CreateInstanceAsync(Address, cancelSource.CreateToken()) is not { } lamp)
            return;
        lamp.SetActive(false);
        // The handler is given the object itself, which is why UnBind only drops the references to
        // its components.
        handler.TempGoListAdd(lamp);
        (Light, MultiLight) = (lamp.GetComponent<Light>(), lamp.GetComponent<MultiLight>());
    }

    public void UnBind() => (Light, MultiLight) = (null, null);
}

public sealed class DynamicLight : PlayableAssetEx<DynamicLightBehaviour>
{
    /// <summary>
    /// Without a behaviour the type is null and falls to the last case, so the clip keeps its name.
    /// </summary>
    protected override void OnSetupClip(TimelineClip clip) => clip.DisplayName = behaviour?.Data.Type switch
    {
        LightType.Spot => "聚光灯",
        LightType.Directional => "平行光",
        LightType.Point => "点光源",
        _ => clip.DisplayName,
    };
}

/// <summary>The lamp may pulse: it grows brighter through the first half of each period, and darker through the second.</summary>
[Serializable]
public sealed class DynamicLightBehaviour : PlayableBehaviourEx
{
    public DynamicLightData Data = new();
    public float maxDistance = 128;
    public bool isReflection = true;
    public float falloffExponent = 4;

    Light? lamp;
    /// <summary>
    /// Number of the period that peak belongs to. It starts at -1, which no time from 0 on can
    /// give, so the first frame picks a peak.
    /// </summary>
    int period;
    float peak;

    protected override void OnPlayableCreateCallback(Playable p) => lamp = null;

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        lamp = (track as DynamicLightTrack)?.Light;
        // Tests for a missing reference and also for an engine object that has been destroyed.
        if (lamp is not { } light || !light)
        {
            ZDebug.LogError("动态光轨道未绑定对象");
            return;
        }
        light.Scenode.SetActive(true);
        Data.SetLight(light);
        (period, peak) = (-1, 0);
    }

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        if (lamp is not { } light || !light)
            return;
        // IntensityAt divides by Period, so it must be above 0. A lamp that doesn't pulse keeps
        // what SetLight gave it.
        if (Data is { Dynamic: true, Period: > 0 })
            light.Intensity = IntensityAt(CurTime);
        (track as DynamicLightTrack)?.MultiLight?.Set(maxDistance, falloffExponent, isReflection);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (lamp is { } light && light)
            light.Scenode.SetActive(false);
        lamp = null;
    }

    float IntensityAt(double time)
    {
        var (now, share) = ((int)(time / Data.Period), (float)(time % Data.Period / Data.Period));
        if (now != period)
            (period, peak) = (now, Data.RandomIntensity ? EngineRandom.Range(Data.MinIntensity, Data.MaxIntensity) : Data.Intensity);
        // With Period 2 and peak 8, time 2.5 is a quarter into period 1 and gives 8 * (1 - 0.5) =
        // 4; time 3 gives the full 8. A random peak is drawn once per period, so it changes only
        // where the light is at 0 as time runs on.
        return peak * (1 - Math.Abs(2 * share - 1));
    }
}

public sealed class LineRendererTrack : TrackAssetEx<LineRendererBehaviour>;
public sealed class LineRendererClip : PlayableAssetEx<LineRendererBehaviour>;

/// <summary>Draws a line through the children of the object that is bound.</summary>
[Serializable]
public sealed class LineRendererBehaviour : PlayableBehaviourEx
{
    /// <summary>
    /// Kept from the last frame because the pause callback isn't handed the bound object.
    /// </summary>
    LineRenderer? line;

    protected override void OnPlayableCreateCallback(Playable p) => line = null;

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        line = playerData as LineRenderer ?? (playerData as Scenode)?.GetComponent<LineRenderer>();
        if (line is not { } drawn)
            return;
        // Read anew each frame, so children that come, go or move are followed. The count has to
        // be set before the positions.
        drawn.PositionCount = drawn.Transform.ChildCount;
        for (var i = 0; i < drawn.PositionCount; i++)
            drawn.SetPosition(i, drawn.Transform.GetChild(i).Position);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (line is { } drawn && drawn)
            drawn.PositionCount = 0;
        line = null;
    }
}
