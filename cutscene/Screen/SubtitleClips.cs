/*
 * Puts subtitles on the screen through Lua events: one to open when the clip starts, one to begin
 * the closing animation shortly before its end, and one to close at pause. The static field shown
 * names the clip whose line is up. A clip that a later one has replaced sends neither of the last
 * two events, so it cannot close its successor's line.
 */
using Magic;
using Orvex;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that write what is said.

public sealed class SubtitleTrack : TrackAssetEx<SubtitleBehaviour>;

public sealed class Subtitle : PlayableAssetEx<SubtitleBehaviour>
{
    public override ClipCaps Caps => ClipCaps.Blending;
}

/// <summary>A line and how it comes and goes.</summary>
[Serializable]
public sealed class SubtitleData
{
    public int Id;
    public ESubtitleType Type;
    public bool Karaoke, TimeAdjust;
    public float DelayTime, RetentionTime;
    public bool Background, DisableOpenAnim, DisableCloseAnim;

    /// <summary>Seconds until it is there.</summary>
    public double GetEnterTime() => DisableOpenAnim ? 0 : Type switch { ESubtitleType.Middle => 1.633, ESubtitleType.Bottom => 0.5, ESubtitleType.Dialog => 1.033, _ => 0 };

    /// <summary>Seconds until it is gone.</summary>
    public double GetExitTime() => DisableCloseAnim ? 0 : Type switch { ESubtitleType.Middle => 0.8, ESubtitleType.Bottom => 0.333, ESubtitleType.Dialog => 0.833, _ => 0 };
}

[Serializable]
public sealed class SubtitleBehaviour : PlayableBehaviourEx
{
    /// <summary>Whose line stands there now.</summary>
    static SubtitleBehaviour? shown;

    public SubtitleData Data = new();

    bool endAnimStarted_;

    protected override void OnPlayableCreateCallback(Playable p) => endAnimStarted_ = false;

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        (shown, endAnimStarted_) = (this, false);
        CallLuaBridge.SendEvent("OPEN_CUTSCENE_SUBTITLE", Data, MaxTime);
    }

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        // The animation starts when less time is left than it takes. A Bottom line (0.333 s) in a
        // clip of 5 s begins to close once CurTime is past 4.667. With an exit time of 0 it does
        // not start before the clip's end.
        if (endAnimStarted_ || shown != this || Data.GetExitTime() <= MaxTime - CurTime)
            return;
        endAnimStarted_ = true;
        CallLuaBridge.SendEvent("PLAY_CLOSE_CUTSCENE_SUBTITLE_ANIM");
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (shown != this)
            return;
        // Given up before the event goes out, so a second pause sends nothing.
        shown = null;
        CallLuaBridge.SendEvent("CLOSE_CUTSCENE_SUBTITLE");
    }
}
