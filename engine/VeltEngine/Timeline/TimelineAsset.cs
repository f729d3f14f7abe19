namespace VeltEngine.Timeline;

/// <summary>Tracks that play together.</summary>
public sealed class TimelineAsset : PlayableAsset
{
    [SerializeField] List<TrackAsset> tracks_ = [];
    [SerializeField] double frameRate_ = 30;

    /// <summary>In their stored order, with groups.</summary>
    public List<TrackAsset> Tracks => tracks_;

    /// <summary>Those that play something: groups are left out.</summary>
    public IEnumerable<TrackAsset> OutputTracks => Joined.Where(track => track is not GroupTrack);

    public double FrameRate { get => frameRate_; set => frameRate_ = value; }

    /// <summary>Until the last clip ends.</summary>
    public override double Duration
    {
        get
        {
            var end = 0.0;
            foreach (var track in tracks_)
                foreach (var clip in track.Clips)
                    if (clip.End > end)
                        end = clip.End;
            return end;
        }
    }

    public override Playable CreatePlayable(PlayableGraph g, Scenode owner)
    {
        var graph = g.Inner!;
        var played = OutputTracks.Where(track => !track.Muted).ToArray();
        var root = graph.Create(null, played.Length);
        for (var i = 0; i < played.Length; i++)
            root.Node!.Inputs[i] = graph.Add(played[i], owner);
        root.Node!.Weights.AsSpan().Fill(1);
        return root;
    }

    /// <summary>All tracks. They know the timeline that they belong to, and their clips how far they reach into each other.</summary>
    internal List<TrackAsset> Joined
    {
        get
        {
            foreach (var track in tracks_)
                if (track.Timeline != this)
                    track.Join(this);
            return tracks_;
        }
    }
}
