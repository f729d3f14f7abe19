/*
 * Moves a timeline's time on and has a TimelineGraph show it. Play builds or renews the graph and
 * enters the director into a shared list; RunAll advances those in the list, except the ones that
 * another director leads through Follow. Pause keeps the graph, while Stop destroys it but holds
 * on to it for a possible renewal. Evaluate shows the present time without advancing.
 */
namespace VeltEngine.Timeline;

/// <summary>Plays a timeline for its object.</summary>
public sealed partial class TimelineDirector : Behaviour, IReferenceTable
{
    /// <summary>
    /// The directors now playing, and the copy that RunAll walks through.
    /// </summary>
    static readonly List<TimelineDirector> playing = [], turn = [];

    [SerializeField] PlayableAsset? asset_;
    [SerializeField] DirectorWrap wrap_;
    [SerializeField] bool playOnAwake_ = true;
    [SerializeField] double initialTime_;
    /// <summary>
    /// At most one is needed at a time: the graph in use, or the destroyed one that Build may
    /// renew.
    /// </summary>
    TimelineGraph? graph, last;
    double time;
    /// <summary>
    /// isFresh marks the first advance after Play, isSet a time set from outside, and isLed a
    /// director whose time comes from Follow.
    /// </summary>
    bool isPlaying, isFresh, isSet, isLed;

    public PlayableAsset? Asset { get => asset_; set => asset_ = value; }

    public DirectorWrap Wrap { get => wrap_; set => wrap_ = value; }

    public bool PlayOnAwake { get => playOnAwake_; set => playOnAwake_ = value; }

    /// <summary>Where it begins.</summary>
    public double InitialTime { get => initialTime_; set => initialTime_ = value; }

    public double Duration => graph?.Duration ?? (asset_ ? asset_!.Duration : 0);

    /// <summary>What is set counts from the next evaluation on.</summary>
    public double Time { get => time; set => (time, isSet) = (value, true); }

    public DirectorState State => isPlaying ? DirectorState.Playing : DirectorState.Paused;

    public PlayableGraph Graph => new(graph);

    /// <summary>Goes on where it was; from the beginning after the end, unless it rests there.</summary>
    public void Play()
    {
        if (!IsRunning || !asset_ || isPlaying)
            return;
        // Must be read before Build, which gives a stopped director a graph too. Paused at its
        // end, a holding director stays there; stopped, it starts over.
        var isResting = graph != null && wrap_ == DirectorWrap.Hold;
        if (graph == null)
            Build();
        if (time >= graph!.Duration && !isResting)
            time = initialTime_;
        graph.IsDone = false;
        (isPlaying, isFresh) = (true, true);
        playing.Add(this);
        graph.Start();
    }

    public void Resume() => Play();

    public void Pause()
    {
        if (!isPlaying)
            return;
        (isPlaying, isLed) = (false, false);
        playing.Remove(this);
        graph?.Stop();
    }

    /// <summary>Keeps the time. The next play begins with all playables as new.</summary>
    public void Stop()
    {
        Pause();
        if (graph is not { } old)
            return;
        // Cleared first, so that a Stop called during Destroy finds nothing left to do.
        graph = null;
        old.Destroy();
        last = old;
    }

    /// <summary>Shows the present time at once. A stopped director only poses bodies: nothing begins, no sound starts.</summary>
    public void Evaluate()
    {
        if (graph != null)
        {
            graph.Evaluate(time, 0, isSet);
            isSet = false;
        }
        else if (asset_ is TimelineAsset timeline && timeline)
            AnimationTrack.Pose(this, timeline.Joined, time);
    }

    /// <summary>Reads the asset again, and goes on where it was.</summary>
    public void RebuildGraph()
    {
        var wasPlaying = isPlaying;
        var was = time;
        Stop();
        // Without this, Build could renew the old graph instead of reading the asset again.
        last = null;
        if (!IsRunning || !asset_)
            return;
        Build();
        time = was;
        if (wasPlaying)
            Play();
    }

    /// <summary>Plays at the pace of another director until it pauses. One that leads to itself does not follow.</summary>
    internal void Follow(double to, float passed, bool seek)
    {
        // A director led back to itself would arrive here in the middle of its own evaluation.
        if (graph is { IsEvaluating: true })
            return;
        Play();
        if (graph is not { } played)
            return;
        isLed = true;
        // With a duration of 3, leading time 7 becomes 1 when looping and 3 otherwise.
        time = wrap_ == DirectorWrap.Loop && played.Duration > 0 ? to % played.Duration : Math.Min(to, played.Duration);
        played.Evaluate(time, passed, seek);
    }

    internal static void RunAll()
    {
        // Directors may start or stop while others advance, which would disturb a walk through the
        // playing list itself. The check below passes over those that stopped or became led
        // meanwhile.
        turn.Clear();
        turn.AddRange(playing);
        double passed = VeltEngine.Time.DeltaTime;
        foreach (var director in turn)
            if (director is { isPlaying: true, isLed: false })
                director.Advance(passed);
    }

    private protected override void OnRun()
    {
        time = initialTime_;
        if (playOnAwake_)
            Play();
    }

    private protected override void OnStop() => Stop();

    void Build()
    {
        (graph, last) = (last, null);
        // A successful renewal spares building all playables anew.
        if (graph?.TryRenew(asset_!) == true)
            return;
        graph = new(this);
        graph.Build(asset_!);
    }

    void Advance(double seconds)
    {
        var played = graph!;
        // The end was shown in the frame before; now the timeline stops.
        if (played.IsDone)
        {
            Stop();
            return;
        }
        seconds *= played.Speed;
        var seek = isSet;
        // The first frame and a newly set time are shown exactly, without the passed time added.
        if (isSet || isFresh)
            (isSet, isFresh, seconds) = (false, false, 0);
        time += seconds;
        if (time < 0)
            time = 0;
        if (time >= played.Duration)
            End(played);
        // Leaving the clips in End may run behaviours that stop or rebuild this director; the old
        // graph must not be evaluated then.
        if (graph == played)
            played.Evaluate(time, (float)seconds, seek);
    }

    void End(TimelineGraph played)
    {
        // The rest is taken before the time is cut: with a duration of 10, time 10.25 leaves 0.25,
        // where a loop goes on.
        var (rest, duration) = (time - played.Duration, played.Duration);
        time = duration;
        if (wrap_ == DirectorWrap.None)
            played.IsDone = true;
        else if (wrap_ == DirectorWrap.Loop)
        {
            // Clips are left while the time still stands at the end, before it wraps.
            played.Leave();
            time = duration > 0 ? rest % duration : 0;
        }
    }
}
