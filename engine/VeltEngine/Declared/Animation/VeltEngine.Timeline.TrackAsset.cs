/*
 * Base for timeline tracks, holding clips and creating the mixer and clip playables.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public abstract class TrackAsset : DataAsset
{
    public bool Muted { get; set; }
    public TimelineAsset Timeline => throw null!;
    public VeltObject Parent => throw null!;
    /// <summary>
    /// Null is possible here, so do not assume a group.
    /// </summary>
    public GroupTrack? Group => throw null!;
    public IReadOnlyList<TimelineClip> Clips => throw null!;
    public virtual Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs) => throw null!;
    protected virtual Playable CreateClipPlayable(PlayableGraph g, Scenode owner, TimelineClip c) => throw null!;
    /// <summary>
    /// Hook with an empty body, so an override need not call the base.
    /// </summary>
    protected virtual void OnCreateClip(TimelineClip c) { }
}
