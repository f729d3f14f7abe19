namespace VeltEngine.Timeline;

/// <summary>Clips of one kind.</summary>
public abstract class TrackAsset : DataAsset
{
    [SerializeField] List<TimelineClip> clips_ = [];
    [SerializeField] bool muted_;

    public List<TimelineClip> Clips => clips_;

    /// <summary>Its clips are left out.</summary>
    public bool Muted { get => muted_; set => muted_ = value; }

    /// <summary>Comes before the playables of its clips are made.</summary>
    public virtual void CreateTrackMixer(Scenode owner) { }
}
