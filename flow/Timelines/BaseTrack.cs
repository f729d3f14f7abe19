/*
 * Builds the playables of a track and tells its clips who plays them. CreateTrackMixer notes the
 * director and its binding, which CreateClipPlayable then has each clip's behaviour remember
 * through ITrack, so the mixer has to be made before the clips.
 */
using VeltEngine;
using VeltEngine.Timeline;

namespace Weftwright.Timeline;

public abstract class BaseTrack<T, K> : TrackAsset, ITrack where T : BaseMixerBehaviour<K>, new() where K : BaseStateBehaviour, new()
{
    /// <summary>As the actions of the flow name it; -1 for none.</summary>
    [DisplayOnlyOnInspectorUI] public int trackIndex = -1;

    TimelineDirector? director;

    public VeltObject? Binding { get; private set; }

    public TimelineDirector? GetDirector() => director;

    public VeltObject? GetBindingObject() => Binding;

    public override Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs)
    {
        // With a resolver of another type both director and Binding become null, which replaces
        // those of an earlier graph.
        director = g.Resolver as TimelineDirector;
        Binding = director?.GetBinding(this);
        return ScriptPlayable.Create(g, new T { theTrack = this }, inputs);
    }

    protected override Playable CreateClipPlayable(PlayableGraph g, Scenode owner, TimelineClip c)
    {
        (c.Asset as IClip)?.InitClip(c, this);
        // InitClip has to come first: the playable starts from a copy of the clip's temp, and
        // Remember needs the track that InitClip wrote there.
        var playable = base.CreateClipPlayable(g, owner, c);
        // Somebody else may play the track by the time the clip asks.
        playable.Behaviour<K>()?.Remember();
        return playable;
    }

    protected override void OnDestroy() => TimelineTrackUtils.onTimeTrackDestory?.Invoke(this);
}
