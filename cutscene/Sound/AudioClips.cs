/*
 * Plays sound events in time with the timeline and moves the point from which the player hears. An
 * AudioEventBehaviour starts its event with the clip, compares positions now and then, and stops
 * it at the end if told to. An AudioListenerBehaviour works out a place from the camera or an
 * actor's head, which its track fetches in AsyncBind, and takes over the listener through the
 * hooks of ChangeBehaviour.
 */
using DAraz;
using Magic;
using Orvex;
using Orvex.ZAdare;
using Orvex.ZGame.Timeline;
using Sonvex;
using VeltEngine;
using VeltEngine.Timeline;
using Action = System.Action;

namespace Cutscene;

// Clips that let something sound, or say from where it is heard.

public sealed class AudioEventTrack : TrackAssetEx<AudioEventBehaviour>;

public sealed class AudioEvent : PlayableAssetEx<AudioEventBehaviour>;

/// <summary>Keeps a sound in step with the story.</summary>
[Serializable]
public sealed class AudioEventBehaviour : PlayableBehaviourEx
{
    /// <summary>
    /// In seconds, except Millisecond, which turns the engine's position into seconds.
    /// </summary>
    const float CheckEvery = 0.5f, Tolerance = 0.1f, Fade = 0.2f, Millisecond = 0.001f;

    public EventRef SonvexEvent = new();
    public bool StopAtEnd;

    uint eventId_;
    float timer_;

    protected override void OnPlayableCreateCallback(Playable p) => (eventId_, timer_) = (0, 0);

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        // The id is kept after a pause unless StopAtEnd is set, so resuming the clip does not
        // start the sound a second time.
        if (eventId_ == 0 && SonvexEvent is { IsValid: true })
            eventId_ = ZAdareMgr.Instance.Play(SonvexEvent.Name);
    }

    protected override void PrepareFrameCallback(Playable p, FrameInfo f)
    {
        // The timer runs just while there is an event, because the first test cuts the second
        // short.
        if (eventId_ == 0 || (timer_ += Time.DeltaTime) < CheckEvery)
            return;
        timer_ = 0;
        // A position of 2300 is 2.3 s; with CurTime at 2.45 the gap of 0.15 is over the tolerance
        // and the sound is moved. Smaller gaps are left, and the seek takes progress, not seconds.
        if (SoundEngine.GetPosition(eventId_, out var at) == Result.Success && Math.Abs(at * Millisecond - CurTime) > Tolerance)
            SoundEngine.Seek(eventId_, progress);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        timer_ = 0;
        // Without StopAtEnd the sound plays on past the clip.
        if (!StopAtEnd || eventId_ == 0)
            return;
        ZAdareMgr.Instance.StopPlayingEvent(eventId_, Fade);
        eventId_ = 0;
    }
}

public sealed class AudioListenerTrack : TrackAssetEx<AudioListenerBehaviour>, IAsyncSecondBindable
{
    public async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource)
    {
        // Clips that listen from the camera need no point and are passed over. The others are
        // awaited one after another.
        foreach (var clip in Clips)
            if (clip.Asset is AudioListenerClip { behaviour: { ListenerType: EListenerType.Actor } ear })
                ear.Ears = await handler.FollowPoint(ear.FollowModel, CutsceneVoiceTrack.HeadPoint, cancelSource);
    }

    public void UnBind()
    {
        foreach (var clip in Clips)
            if (clip.Asset is AudioListenerClip { behaviour: { } ear })
                ear.Ears = null;
    }
}

public sealed class AudioListenerClip : PlayableAssetEx<AudioListenerBehaviour>;

/// <summary>Lets the player hear from the camera, or with the ears of an actor.</summary>
[Serializable]
public sealed class AudioListenerBehaviour : ChangeBehaviour
{
    public EListenerType ListenerType;

    /// <summary>As the camera sees it.</summary>
    public Vector3 Offset;
    public string FollowModel = ExtraBindingCamera.Nobody;

    [NonSerialized] public Transform? Ears;

    /// <summary>
    /// Null as long as there is no place to hear from.
    /// </summary>
    private protected override object? Changed => Place == null ? null : ZAdareMgr.Instance;

    /// <summary>
    /// An actor without a head gives null and does not fall back to the camera. For the camera,
    /// Offset turns along with its rotation.
    /// </summary>
    Vector3? Place => ListenerType == EListenerType.Actor ? Ears is { } head && head ? head.Position : null
        : Camera.Main is { } camera && camera ? camera.Transform.Position + camera.Transform.Rotation * Offset : null;

    private protected override Action Remember()
    {
        // Read before the type is changed, since the returned action has to put back the earlier
        // one.
        var before = ZAdareMgr.Instance.GetListenerCtrType();
        ZAdareMgr.Instance.SetListenerCtrType(ListenerUpdateType.Custom);
        return () => ZAdareMgr.Instance.SetListenerCtrType(before);
    }

    private protected override void Change()
    {
        // Worked out again at each call, so the listener follows a moving head or camera; if the
        // place is gone, the last position stays.
        if (Place is { } at)
            ZAdareMgr.Instance.SetListenerPos(at);
    }
}
