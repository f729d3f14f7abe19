/*
 * Sets the pace of the game from unscaled time. PaceBehaviour notes the start on play, sends a
 * scale each frame through MagicMessageComponent and sends the default once on pause; its
 * subclasses only say which scale holds after so many seconds. One change object is reused for all
 * these messages.
 */
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

// Clips that let the whole game run slower or quicker. They run on real time, or a game that stands still would never go on.

[Serializable]
public abstract class PaceBehaviour : PlayableBehaviourEx
{
    readonly TimeScaleChange change = new();
    float startTime_;
    /// <summary>
    /// isOn is true between play and pause. wasAtStart tells a return to the start from staying
    /// there.
    /// </summary>
    bool isOn, wasAtStart;

    /// <summary>Whether the clip counts anew when its timeline begins again.</summary>
    private protected virtual bool RestartsWithTimeline => false;

    private protected abstract float ScaleAt(float seconds, float length);

    protected sealed override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        (startTime_, isOn, wasAtStart) = (Time.UnscaledNow, true, true);
        Send();
    }

    protected sealed override void PrepareFrameCallback(Playable p, FrameInfo f)
    {
        // Without a valid progress a return to the start cannot be recognised, so nothing is sent.
        if (!isOn || float.IsNaN(progress))
            return;
        var isAtStart = Mathf.Approximately(progress, 0);
        // While time stands still the clip stays at its start too.
        if (RestartsWithTimeline && isAtStart && !wasAtStart)
            startTime_ = Time.UnscaledNow;
        // Kept for the next frame: if it were not, a clip resting at 0 would restart in each frame
        // and its time would never pass.
        wasAtStart = isAtStart;
        Send();
    }

    /// <summary>Also when the object that played is gone.</summary>
    protected sealed override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        // A pause without a play before it must not send the default, which could end the pace of
        // another clip.
        if (!isOn)
            return;
        isOn = false;
        change.timeScale = TimeLineMagicManager.DefaultPower;
        MagicMessageComponent.Instance.MessageInvoke(change);
    }

    void Send()
    {
        var (seconds, length) = (Time.UnscaledNow - startTime_, (float)MaxTime);
        // Past its length the clip asks for the default pace even if no pause has come. Scales
        // below 0 become 0: a curve value of -0.2 stops the game.
        change.timeScale = seconds > length ? TimeLineMagicManager.DefaultPower : Math.Max(0, ScaleAt(seconds, length));
        MagicMessageComponent.Instance.MessageInvoke(change);
    }
}

public sealed class TimeScaleTrack : TrackAssetEx<TimeScaleBehaviour>;

public sealed class TimeScaleClip : PlayableAssetEx<TimeScaleBehaviour>;

[Serializable]
public sealed class TimeScaleBehaviour : PaceBehaviour
{
    public TimeScaleData data = new();

    private protected override float ScaleAt(float seconds, float length) => PaceFades.At(seconds, length, data.Share.TimeScale, data.Share.FadeInDuration, data.Share.FadeOutDuration);
}

public sealed class FrameSpeedTrack : TrackAssetEx<FrameSpeedBehaviour>;

public sealed class FrameSpeedClip : PlayableAssetEx<FrameSpeedBehaviour>;

[Serializable]
public sealed class FrameSpeedBehaviour : PaceBehaviour
{
    public FrameSpeedData data = new();
    public int ctrlType;

    /// <summary>
    /// When progress returns to 0 after having left it, the fades start afresh.
    /// </summary>
    private protected override bool RestartsWithTimeline => true;

    private protected override float ScaleAt(float seconds, float length) => PaceFades.At(seconds, length, data.Share.Speed, data.Share.FadeInTime, data.Share.FadeOutTime);
}

public sealed class CurveTimeScaleTrack : TrackAssetEx<CurveTimeScaleBehaviour>;

public sealed class CurveTimeScaleClip : PlayableAssetEx<CurveTimeScaleBehaviour>;

[Serializable]
public sealed class CurveTimeScaleBehaviour : PaceBehaviour
{
    public CurveTimeScaleData data = new();

    /// <summary>
    /// The curve is read at seconds, not at a share of the length.
    /// </summary>
    private protected override float ScaleAt(float seconds, float length) => data.Share.TimeScaleCurve.At(seconds);
}
