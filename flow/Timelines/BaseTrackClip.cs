/*
 * Holds the template behaviour of a clip and makes playables from it. InitClip writes the clip's
 * place and track into the template, so it has to run before CreatePlayable for a play to see
 * them.
 */
using VeltEngine;
using VeltEngine.Timeline;

namespace Weftwright.Timeline;

public abstract class BaseTrackClip<T> : PlayableAsset, IClip where T : BaseStateBehaviour, new()
{
    /// <summary>Each play begins with a copy of it.</summary>
    public T temp = new();

    public bool bValid = true;

    /// <summary>That of the record in the flow; -1 for none.</summary>
    [DisplayOnlyOnInspectorUI] public int actionId = -1;

    /// <summary>
    /// Sealed, so subclasses choose their abilities by overriding InitCaps.
    /// </summary>
    public sealed override ClipCaps Caps => InitCaps();

    public virtual ClipCaps InitCaps() => ClipCaps.Blending;

    public virtual void InitClip(TimelineClip? clip, TrackAsset track)
    {
        // Without a clip the template keeps its former place and track. Start and Duration are
        // narrowed to float.
        if (clip != null)
            (temp.startTime, temp.durationTime, temp.TheTrack) = ((float)clip.Start, (float)clip.Duration, track);
    }

    public virtual void SetActionId(int actId) => actionId = actId;

    public virtual int GetActionId() => actionId;

    public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => ScriptPlayable.Create(g, temp);

    protected override void OnDestroy() => TimelineTrackUtils.onTimelineClipDelete?.Invoke(this);
}
