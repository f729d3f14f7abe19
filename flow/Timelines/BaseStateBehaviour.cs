/*
 * Splits the engine's callbacks into hooks for subclasses: OnFirstFrame once until the playable is
 * destroyed, OnUpdate on each processed frame, and OnDestroy last. The director and the bound
 * object come from the clip's track through ITrack and are cached once found.
 */
using VeltEngine;
using VeltEngine.Timeline;

namespace Weftwright.Timeline;

/// <summary>What a clip does while its timeline plays.</summary>
[Serializable]
public class BaseStateBehaviour : PlayableBehaviour
{
    /// <summary>
    /// Not saved with the clip: BaseTrackClip.InitClip sets it, and without it Director and
    /// BindObject find nothing.
    /// </summary>
    [NonSerialized] public TrackAsset? TheTrack;

    /// <summary>Its place on the timeline, in seconds.</summary>
    public float startTime, durationTime = 2;

    bool m_FirstFrameHappened;
    TimelineDirector? director;
    VeltObject? bindObject;

    public TimelineDirector? Director => director ??= (TheTrack as ITrack)?.GetDirector();

    public VeltObject? BindObject => bindObject ??= (TheTrack as ITrack)?.GetBindingObject();

    public Scenode? BindGo => BindObject as Scenode;

    /// <summary>
    /// Reading both properties fills their caches now; one that is still null is looked up again at
    /// the next read.
    /// </summary>
    internal void Remember() => _ = (Director, BindObject);

    public override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
    {
        if (!m_FirstFrameHappened)
        {
            OnFirstFrame(p, f, playerData);
            // Set only after the hook returns, so a first frame that throws is tried again.
            // OnUpdate still runs in the same frame.
            m_FirstFrameHappened = true;
        }
        OnUpdate(p, f, playerData);
    }

    public override void OnPlayableDestroy(Playable p)
    {
        m_FirstFrameHappened = false;
        OnDestroy(p);
    }

    protected virtual void OnFirstFrame(Playable p, FrameInfo f, object? playerData) { }
    protected virtual void OnUpdate(Playable p, FrameInfo f, object? playerData) { }
    protected virtual void OnDestroy(Playable p) { }
}
