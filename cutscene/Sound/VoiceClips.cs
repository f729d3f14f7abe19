using DAraz;
using Magic;
using Orvex.ZAdare;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using Sonvex;
using VeltEngine;
using VeltEngine.Timeline;
using Zproto;

namespace Cutscene;

// Clips that let somebody speak.

public sealed class CutsceneVoiceTrack : TrackAssetEx<CutsceneVoiceBehaviour>, IAsyncSecondBindable
{
    internal const string HeadPoint = "dp_head_point";

    /// <summary>From whose head the voices come.</summary>
    public string FollowModel = ExtraBindingCamera.Nobody;

    [NonSerialized] public TimelineDirector? MasterDirector;
    [NonSerialized] public Scenode? Target;

    public async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource)
    {
        (MasterDirector, Target) = (handler.director, null);
        Target = (await handler.FollowPoint(FollowModel, HeadPoint, cancelSource))?.Scenode;
    }

    public void UnBind() => (MasterDirector, Target) = (null, null);
}

public sealed class CutsceneVoice : PlayableAssetEx<CutsceneVoiceBehaviour>
{
    public new double Duration;
    public float VoiceLength;
    public bool IsReseting;
}

/// <summary>Speaks a line, for which the story waits at the end of the clip.</summary>
[Serializable]
public sealed class CutsceneVoiceBehaviour : PlayableBehaviourEx
{
    /// <summary>What is left of the clip when the story is held, and of the story when nobody begins to speak any more.</summary>
    const double HoldBefore = 0.0334, SilentEnd = 1;
    const float Fade = 0.5f;

    /// <summary>The line, and how it is said to a man.</summary>
    public string? VoiceEventName, MaleVoiceEventName;
    public string VoiceControlEvent = "Vo_Story";
    public bool EnablePause = true;

    uint eventId_;
    bool isAwaited;

    /// <summary>The story that waits for this voice, and perhaps for others.</summary>
    TimelineDirector? held;

    TimelineDirector? Story => (track as CutsceneVoiceTrack)?.MasterDirector is { } story && story ? story : null;

    protected override void OnPlayableCreateCallback(Playable p) => (eventId_, isAwaited, held) = (0, false, null);

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        if (string.IsNullOrEmpty(VoiceEventName) || string.IsNullOrEmpty(VoiceControlEvent) || Story is not { } story || story.Time >= story.Duration - SilentEnd)
            return;
        var isMan = ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrGender) == (int)EGender.GenderMale;
        var (line, began) = (isMan && !string.IsNullOrEmpty(MaleVoiceEventName) ? MaleVoiceEventName : VoiceEventName, 0u);
        // One that was stopped is told of late: it does not speak for the next.
        eventId_ = began = ZAdareMgr.Instance.PlayExternalVoice(line, VoiceControlEvent, (uint)CallbackType.EndOfEvent, (_, _) => OnSpoken(began),
            (track as CutsceneVoiceTrack)!.Target is { } head && head ? head : null);
        isAwaited = EnablePause && eventId_ != 0;
        if (eventId_ == 0)
            ZDebug.LogError($"PlayExternalVoice failed! voiceEventName_:{VoiceEventName} maleVoiceEventName_:{MaleVoiceEventName} voiceControlEvent_:{VoiceControlEvent}");
    }

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        if (!isAwaited || held is not null || MaxTime - CurTime >= HoldBefore || Story is not { } story)
            return;
        Originals.Keep(held = story, () =>
        {
            var graph = story.Graph;
            SetSpeed(graph, 0);
            return () => SetSpeed(graph, 1);
        });
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (eventId_ != 0)
            ZAdareMgr.Instance.StopPlayingEvent(eventId_, Fade);
        (eventId_, isAwaited) = (0, false);
        LetGo();
    }

    void OnSpoken(uint id)
    {
        if (id != eventId_)
            return;
        isAwaited = false;
        LetGo();
    }

    void LetGo()
    {
        if (held is not { } story)
            return;
        held = null;
        Originals.Restore(story);
    }

    static void SetSpeed(PlayableGraph graph, double speed)
    {
        if (graph.RootCount > 0)
            graph.Root(0).Speed = speed;
    }
}

/// <summary>Marks lines that a machine might speak.</summary>
public sealed class TTSTrack : TrackAssetEx<TTSBehaviour>;

public sealed class TTS : PlayableAssetEx<TTSBehaviour>;

[Serializable]
public sealed class TTSBehaviour : PlayableBehaviourEx;
