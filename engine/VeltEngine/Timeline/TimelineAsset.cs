namespace VeltEngine.Timeline;

/// <summary>Tracks that play together.</summary>
public sealed class TimelineAsset : DataAsset
{
    [SerializeField] List<TrackAsset> tracks_ = [];

    public List<TrackAsset> OutputTracks => tracks_;

    /// <summary>Until the last clip ends.</summary>
    public double Duration => tracks_.SelectMany(track => track.Clips).Select(clip => clip.End).DefaultIfEmpty().Max();
}
