/*
 * Base of all tracks: it holds the clips and makes the playables that a TimelineGraph runs, first
 * the mixer and then one for each clip. By default the mixer has no behaviour, so it hears of
 * nothing.
 */
namespace VeltEngine.Timeline;

/// <summary>Clips of one kind.</summary>
public abstract class TrackAsset : DataAsset
{
    [SerializeField] List<TimelineClip> clips_ = [];
    [SerializeField] bool muted_;
    [SerializeField] GroupTrack? group_;
    TimelineAsset? timeline;

    public List<TimelineClip> Clips => clips_;

    /// <summary>Its clips are left out.</summary>
    public bool Muted { get => muted_; set => muted_ = value; }

    public TimelineAsset? Timeline => timeline;

    public GroupTrack? Group { get => group_; set => group_ = value; }

    /// <summary>The group that it lies in, else its timeline.</summary>
    public VeltObject? Parent => group_ ? group_ : timeline;

    /// <summary>Comes before the playables of its clips are made.</summary>
    public virtual Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs) => g.Inner!.Create(null, inputs);

    protected internal virtual Playable CreateClipPlayable(PlayableGraph g, Scenode owner, TimelineClip c) => c.Asset ? c.Asset!.CreatePlayable(g, owner) : default;

    /// <summary>
    /// Works out the blends anew from the overlaps. Clips from 0 to 5 and 3 to 8 both blend for 2;
    /// one that lies wholly inside another, or starts with it, does not blend.
    /// </summary>
    internal void Join(TimelineAsset timeline)
    {
        this.timeline = timeline;
        foreach (var clip in clips_)
            (clip.BlendInDuration, clip.BlendOutDuration) = (0, 0);
        foreach (var early in clips_)
            foreach (var late in clips_)
                if (early.Start < late.Start && late.Start < early.End && early.End < late.End)
                    early.BlendOutDuration = late.BlendInDuration = early.End - late.Start;
    }
}
