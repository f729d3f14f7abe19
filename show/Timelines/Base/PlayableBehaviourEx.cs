using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

/// <summary>What a clip or a mixer of a skill's timeline does. It knows its place in the timeline and how far it is.</summary>
[Serializable]
public abstract class PlayableBehaviourEx : PlayableBehaviour
{
    TrackAsset? m_Track;
    TimelineAsset? m_Timeline;
    Playable playable;
    double m_CurTime, m_MaxTime;
    bool isOn;

    [NonSerialized] public TimelineDirector? director;

    /// <summary>None for a mixer.</summary>
    [NonSerialized] public TimelineClip? clip;

    public TrackAsset? track
    {
        get => m_Track;
        set
        {
            m_Track = value;
            if (value)
                m_Timeline = value!.Timeline;
        }
    }

    /// <summary>Not held back at the end: beyond it the share is above 1.</summary>
    public float progress =>
        !director || !(m_MaxTime > 0) ? 0 : (float)((clip != null ? clip.ToLocalTime(director!.Time) : m_CurTime) / m_MaxTime);

    /// <summary>Seconds since the clip began, and how many it has.</summary>
    private protected double CurTime => m_CurTime;
    private protected double MaxTime => m_MaxTime;

    private protected TimelineAsset? Timeline => m_Timeline;

    /// <summary>By which messages name their sender.</summary>
    private protected Playable Self => playable;

    /// <summary>It belongs to a timeline that still exists, so that another one needs a copy.</summary>
    internal bool IsPlayed => playable.IsValid();

    /// <summary>False for what only serves to look at a skill while it is made: it needs the actors of a preview.</summary>
    protected virtual bool RunInGame() => true;

    bool CheckCanRun() => RunInGame() || MagicMessageComponent.Instance.Attacker is { } actor && actor;

    protected virtual void OnGraphStartCallback(Playable p) { }
    protected virtual void OnGraphStopCallback(Playable p) { }
    protected virtual void OnBehaviourPlayCallback(Playable p, FrameInfo f) { }
    protected virtual void OnBehaviourPauseCallback(Playable p, FrameInfo f) { }
    protected virtual void OnPlayableCreateCallback(Playable p) { }
    protected virtual void OnPlayableDestroyCallback(Playable p) { }
    protected virtual void PrepareFrameCallback(Playable p, FrameInfo f) { }
    protected virtual void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData) { }
    protected virtual void OnInited() { }

    /// <summary>Drops what it holds, when its owner is done with it.</summary>
    public virtual void Release() { }

    public void Init(TimelineDirector? director, TrackAsset track, TimelineClip? clip)
    {
        (this.director, this.track, this.clip) = (director, track, clip);
        OnInited();
    }

    /// <summary>Its owner begins the clip again.</summary>
    public void OnBehaviourReplay(Playable p, FrameInfo f)
    {
        m_CurTime = 0;
        if (CheckCanRun())
            OnBehaviourPlayCallback(p, f);
    }

    public static bool IsGraphDone(Playable p) => p.IsValid() && p.Graph.IsValid() && p.Graph.IsDone();

    /// <summary>Makes the clip as long as an animation takes.</summary>
    private protected void Fit(AnimationClip? animation, float speed = 1)
    {
        if (animation is null || !animation)
            return;
        m_MaxTime = animation.Length / speed;
        clip?.Duration = m_MaxTime;
    }

    internal PlayableBehaviourEx Detach()
    {
        var copy = (PlayableBehaviourEx)MemberwiseClone();
        copy.playable = default;
        return copy;
    }

    public sealed override void OnGraphStart(Playable p)
    {
        if (CheckCanRun())
            OnGraphStartCallback(p);
    }

    public sealed override void OnGraphStop(Playable p)
    {
        if (CheckCanRun())
            OnGraphStopCallback(p);
    }

    public sealed override void OnPlayableCreate(Playable p)
    {
        playable = p;
        OnPlayableCreateCallback(p);
    }

    public sealed override void OnPlayableDestroy(Playable p) => OnPlayableDestroyCallback(p);

    public sealed override void OnBehaviourPlay(Playable p, FrameInfo f)
    {
        m_MaxTime = clip?.Duration ?? (m_Timeline ? m_Timeline!.Duration : 0);
        m_CurTime = clip != null && director ? director!.Time - clip.Start : 0;
        isOn = CheckCanRun();
        if (isOn)
            OnBehaviourPlayCallback(p, f);
    }

    /// <summary>What has begun ends, also when the actors of a preview are gone by then.</summary>
    public sealed override void OnBehaviourPause(Playable p, FrameInfo f)
    {
        if (isOn || CheckCanRun())
            OnBehaviourPauseCallback(p, f);
        isOn = false;
    }

    public sealed override void PrepareFrame(Playable p, FrameInfo f)
    {
        m_CurTime = !director ? 0 : clip != null ? director!.Time - clip.Start : m_Track ? director!.Time : 0;
        if (CheckCanRun())
            PrepareFrameCallback(p, f);
    }

    public sealed override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
    {
        if (CheckCanRun())
            ProcessFrameCallback(p, f, playerData);
    }
}
