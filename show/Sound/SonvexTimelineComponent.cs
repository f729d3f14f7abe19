using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZAdare;

/// <summary>Starts the sounds of a clip, and ends them when the clip is over. A pause in the midst of it ends nothing.</summary>
public sealed class SonvexTimelineComponent : PlayableBehaviour
{
    const string Flow = "FlowPath", Story = "Story", Scene = "Scene";

    SonvexTimelineClip _component = null!;
    Scenode? _emitter;
    TimelineDirector? _director;
    double _endTime;
    bool _started;

    /// <summary>Of the last start of each event. Copies of an effect share the clip, not its sounds.</summary>
    uint[] playingIDs = [];

    /// <param name="emitter">where the sounds are; none for sounds without a place</param>
    public void Init(SonvexTimelineClip component, Scenode? emitter, Scenode director) =>
        (_component, _emitter, _director, _endTime) = (component, emitter ? emitter : null, director.GetComponent<TimelineDirector>(), component.EndTime);

    public override void OnBehaviourPlay(Playable p, FrameInfo f)
    {
        if (_started)
            return;
        _started = true;
        if (_component.isCuts)
            ZAdareMgr.Instance.SetState(Flow, Story);
        ProcessStartActions();
    }

    public override void OnBehaviourPause(Playable p, FrameInfo f)
    {
        if (IsClipFinished())
            End();
    }

    /// <summary>A timeline that is broken off keeps its time, so the clip has not heard of its end.</summary>
    public override void OnPlayableDestroy(Playable p)
    {
        if (!_started)
            return;
        _started = false;
        End();
    }

    void End()
    {
        if (_component.isCuts)
            ZAdareMgr.Instance.SetState(Flow, Scene);
        ProcessEndActions();
    }

    /// <summary>Also when the timeline was taken back to its beginning.</summary>
    public bool IsClipFinished()
    {
        if (!_director)
            return true;
        if (_director!.Time < _endTime && !(_director.Time == 0 && _started))
            return false;
        _started = false;
        return true;
    }

    public void ProcessStartActions()
    {
        foreach (var state in _component.StartStates)
            state.Apply();
        var sounds = _component.StartEvents;
        if (playingIDs.Length != sounds.Length)
            playingIDs = new uint[sounds.Length];
        for (var i = 0; i < sounds.Length; i++)
            playingIDs[i] = Play(sounds[i]);
    }

    public void ProcessEndActions()
    {
        foreach (var state in _component.EndStates)
            state.Apply();
        for (var i = 0; i < playingIDs.Length; i++)
            if (_component.StartEvents[i] is var sound && (sound.stopOnDisable || sound.isLoop))
                ZAdareMgr.Instance.StopLoop(playingIDs[i], (int)(sound.fadeOutTime * 1000));
        foreach (var sound in _component.EndEvents)
            Play(sound);
    }

    uint Play(EventExt sound) => sound.audioEvent is { IsValid: true } named ? ZAdareMgr.Instance.PlayPreparedSound(named.Name, _emitter) : 0;
}
