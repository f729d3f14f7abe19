namespace VeltEngine.Timeline;

/// <summary>Plays a timeline for its object.</summary>
public sealed class TimelineDirector : Behaviour
{
    static readonly List<TimelineDirector> playing = [], turn = [];

    [SerializeField] TimelineAsset? asset_;
    [SerializeField] DirectorWrap wrap_;
    [SerializeField] bool playOnAwake_ = true;
    readonly List<(TimelineClip Clip, PlayableBehaviour Behaviour)> clips = [];
    readonly HashSet<PlayableBehaviour> active = [];
    double time;
    bool isPlaying, isSet;

    public TimelineAsset? Asset { get => asset_; set => asset_ = value; }

    public DirectorWrap Wrap { get => wrap_; set => wrap_ = value; }

    public bool PlayOnAwake { get => playOnAwake_; set => playOnAwake_ = value; }

    public double Duration { get; private set; }

    /// <summary>What is set counts in the next frame.</summary>
    public double Time { get => time; set => (time, isSet) = (value, true); }

    public DirectorState State => isPlaying ? DirectorState.Playing : DirectorState.Paused;

    /// <summary>Goes on where it was; from the beginning after the end.</summary>
    public void Play()
    {
        if (!IsRunning || !asset_ || isPlaying)
            return;
        if (clips.Count == 0)
            Build(asset_!);
        Time = time < Duration ? time : 0;
        isPlaying = true;
        playing.Add(this);
    }

    public void Pause()
    {
        if (!isPlaying)
            return;
        isPlaying = false;
        playing.Remove(this);
        Leave();
    }

    /// <summary>The next play makes all clips anew.</summary>
    public void Stop()
    {
        Pause();
        clips.Clear();
    }

    internal static void RunAll()
    {
        turn.Clear();
        turn.AddRange(playing);
        foreach (var director in turn)
            if (director.isPlaying)
                director.Advance(VeltEngine.Time.DeltaTime);
    }

    private protected override void OnRun()
    {
        time = 0;
        if (playOnAwake_)
            Play();
    }

    private protected override void OnStop() => Stop();

    void Build(TimelineAsset asset)
    {
        Duration = asset.Duration;
        foreach (var track in asset.OutputTracks)
        {
            if (track.Muted)
                continue;
            track.CreateTrackMixer(Scenode);
            foreach (var clip in track.Clips)
                if (clip.Asset is { } content)
                    clips.Add((clip, content.CreatePlayable(Scenode)));
        }
    }

    void Advance(double seconds)
    {
        if (!isSet)
            time += seconds;
        isSet = false;
        if (time >= Duration)
        {
            var rest = time - Duration;
            time = Duration;
            if (wrap_ == DirectorWrap.None)
            {
                Stop();
                return;
            }
            if (wrap_ == DirectorWrap.Loop)
            {
                Leave();
                time = Duration > 0 ? rest % Duration : 0;
            }
        }
        // A clip may stop the director.
        for (var i = 0; isPlaying && i < clips.Count; i++)
        {
            var (clip, behaviour) = clips[i];
            // Whoever stays at the end stays in the last clips.
            var isInside = time >= clip.Start && (time < clip.End || time >= Duration && clip.End >= Duration);
            if (isInside && active.Add(behaviour))
                behaviour.OnBehaviourPlay();
            else if (!isInside && active.Remove(behaviour))
                behaviour.OnBehaviourPause();
        }
    }

    void Leave()
    {
        foreach (var (_, behaviour) in clips)
            if (active.Remove(behaviour))
                behaviour.OnBehaviourPause();
    }
}
