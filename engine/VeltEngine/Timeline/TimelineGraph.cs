/*
 * Plays one timeline for a director by holding its playables, telling their behaviours of
 * lifecycle events and giving them every evaluated frame. Build or TryRenew comes first, Start
 * then switches the mixers on, and Evaluate switches clips on and off as time moves. Evaluate
 * calls Change only when the time leaves the calm window; Change rebuilds the running list, and
 * Run walks that list twice, to prepare and then to process. Callbacks may stop or alter the graph
 * at any moment, so the changes counter is raised on each such step and the loops compare it with
 * the value they began with. Exceptions from behaviours are caught and logged, so the other
 * playables go on.
 */
namespace VeltEngine.Timeline;

/// <summary>All playables of a director, and the order in which they hear of a frame. Each call may stop the director.</summary>
sealed class TimelineGraph(TimelineDirector director)
{
    enum Call { Start, Stop, Create, Destroy, Play, Pause }

    /// <summary>
    /// In order of creation, a mixer before its clips. TellAll calls them in this order.
    /// </summary>
    readonly List<PlayableNode> nodes = [];
    readonly List<PlayedTrack> tracks = [];

    /// <summary>Those that run and have a behaviour, in the order in which they hear of a frame. A mixer stands before its clips and after them.</summary>
    Running[] running = [];

    /// <summary>Between these times no clip begins, ends or changes its weight.</summary>
    double calmFrom, calmUntil;
    /// <summary>
    /// Raised by Leave and Change. A loop that sees another value than at its start knows that the
    /// running list may no longer hold.
    /// </summary>
    int changes;
    /// <summary>
    /// The asset given to Build; TryRenew accepts no other.
    /// </summary>
    PlayableAsset? played;

    public TimelineDirector Director => director;
    public PlayableNode? Root { get; private set; }
    public bool IsAlive { get; private set; } = true;

    /// <summary>Tells handles of an earlier play from those of this one.</summary>
    public int Life { get; private set; }
    public bool IsPlaying { get; private set; }
    public bool IsDone { get; set; }
    public bool IsEvaluating { get; private set; }
    public double Duration { get; private set; }
    public double Speed { get; set; } = 1;

    /// <summary>That of the last evaluation, and how many there were.</summary>
    public double Time { get; private set; }
    public int Evaluations { get; private set; }

    /// <summary>
    /// The root's speed becomes that of the graph, while the graph's duration is handed to the
    /// root. An asset may yield no node, and then Speed stays as it was.
    /// </summary>
    public void Build(PlayableAsset asset)
    {
        played = asset;
        Duration = asset.Duration;
        Root = asset.CreatePlayable(new(this), director.Scenode).Node;
        if (Root != null)
            (Root.Duration, Speed) = (Duration, Root.Speed);
    }

    /// <summary>Begins another play of the same timeline, if nothing in it differs from a new one.</summary>
    public bool TryRenew(PlayableAsset asset)
    {
        if (asset != played || !CanPlayAgain())
            return false;
        // Life must rise and IsAlive must be true before the Create calls below, since Tell is
        // silent on a dead graph.
        Life++;
        (IsAlive, IsDone, Root!.Speed) = (true, false, 1);
        // Bindings may have been changed since the last play, so they are fetched again.
        foreach (var track in tracks)
            track.Binding = director.GetBinding(track.Track);
        // Lets a behaviour that failed in the last play log its first exception of this one.
        foreach (var node in nodes)
            node.HasFailed = false;
        TellAll(Call.Create);
        return true;
    }

    /// <summary>
    /// True when every behaviour allows it and the tracks that would be played now are those in the
    /// list, in the same order. With A and B played, muting A makes B meet A in the comparison and
    /// gives false; a track added at the end finds count equal to tracks.Count and gives false too.
    /// </summary>
    bool CanPlayAgain()
    {
        if (played is not TimelineAsset { Tracks: var all })
            return false;
        foreach (var node in nodes)
            if (node.Behaviour is { CanPlayAgain: false })
                return false;
        var count = 0;
        foreach (var track in all)
            if (track is { Muted: false } and not GroupTrack && (count == tracks.Count || tracks[count++].Track != track))
                return false;
        // Fewer tracks than before also count as a difference.
        return count == tracks.Count;
    }

    public Playable Create(PlayableBehaviour? behaviour, int inputs)
    {
        var node = new PlayableNode(this, behaviour, inputs);
        // Listed before the behaviour hears of its creation. Its inputs are still unfilled then,
        // as Add sets them later.
        nodes.Add(node);
        Tell(node, Call.Create, default);
        return new(node);
    }

    /// <summary>Makes a track's mixer, then its clips. One that fails is left out.</summary>
    public PlayableNode? Add(TrackAsset track, Scenode owner)
    {
        try
        {
            // The mixer comes first so that its node exists when the clips are put into its
            // inputs, and so that it precedes them in nodes.
            if (track.CreateTrackMixer(new(this), owner, track.Clips.Count).Node is not { } mixer)
                return null;
            // This local hides the field of the same name, which holds the asset.
            var played = new PlayedTrack(track, mixer) { Binding = director.GetBinding(track) };
            // A clip without a time or a node leaves null at its index, so Nodes stays parallel to
            // Clips and each reader of Nodes has to test for null.
            for (var i = 0; i < played.Clips.Length; i++)
                if (double.IsNaN(played.Clips[i].End))
                    EngineConsole.LogError($"The clip {played.Clips[i].DisplayName} of {track.Name} has no time.");
                else if (track.CreateClipPlayable(new(this), owner, played.Clips[i]).Node is { } node)
                {
                    (node.Clip, node.Duration) = (played.Clips[i], played.Clips[i].Duration * played.Clips[i].TimeScale);
                    played.Nodes[i] = node;
                    // A mixer may have fewer inputs than the track has clips; those beyond still
                    // play, but are not among its inputs.
                    if (i < mixer.Inputs.Length)
                        mixer.Inputs[i] = node;
                }
            tracks.Add(played);
            return mixer;
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
            return null;
        }
    }

    public void Bind(TrackAsset track, VeltObject? target)
    {
        foreach (var played in tracks)
            if (played.Track == track)
            {
                played.Binding = target;
                // An empty window. The running list holds copies of the bindings, so the next
                // evaluation has to go through Change to pick up the new one.
                calmFrom = calmUntil = 0;
            }
    }

    /// <summary>
    /// Only the mixers are switched on here. Clips follow in the first evaluation, when it is known
    /// which of them hold the time.
    /// </summary>
    public void Start()
    {
        IsPlaying = true;
        TellAll(Call.Start);
        foreach (var track in tracks)
            Switch(track.Mixer, true, default);
    }

    /// <summary>Everybody who plays hears of the pause before the graph stands still.</summary>
    public void Stop()
    {
        Leave();
        foreach (var track in tracks)
            Switch(track.Mixer, false, default);
        IsPlaying = false;
        TellAll(Call.Stop);
    }

    /// <summary>
    /// Switches all clips off but leaves the mixers on. Raising the counter ends a Run that is
    /// under way, and the empty window forces a Change at the next evaluation.
    /// </summary>
    public void Leave()
    {
        changes++;
        calmFrom = calmUntil = 0;
        foreach (var track in tracks)
            foreach (var node in track.Nodes)
                if (node != null)
                    Switch(node, false, default);
    }

    /// <summary>
    /// Clips hear of the pause, then all nodes of the end. IsAlive falls last because Tell and
    /// Switch do nothing once it is false. A later call returns at once.
    /// </summary>
    public void Destroy()
    {
        if (!IsAlive)
            return;
        Leave();
        TellAll(Call.Destroy);
        IsAlive = false;
    }

    public void Evaluate(double time, float passed, bool seek)
    {
        Time = time;
        Evaluations++;
        var frame = new FrameInfo { DeltaTime = passed, SeekOccurred = seek };
        IsEvaluating = true;
        // Written as a negation so that a time that is not a number also leads to Change.
        if (!(time >= calmFrom && time < calmUntil))
            Change(frame);
        if (running.Length > 0)
            Run(frame);
        IsEvaluating = false;
    }

    /// <summary>All that run prepare the frame, then show it, unless one of them changes what runs.</summary>
    void Run(FrameInfo frame)
    {
        // Keeps the array, the counter and the life of the start, since a callback may replace or
        // alter each of them.
        var (now, life, i, all, isPreparing) = (changes, Life, 0, running, true);
        PlayableNode? node = null;
        // The outer loop resumes after an exception. The index has already moved on, so the
        // failing entry is skipped for this pass and the next one gets its turn.
        while (now == changes)
            try
            {
                while (now == changes)
                {
                    if (i == all.Length)
                    {
                        if (!isPreparing)
                            return;
                        (i, isPreparing) = (0, false);
                    }
                    ref var each = ref all[i++];
                    // Entries past the filled part have no behaviour, and a mixer's two entries
                    // each take part in one pass only.
                    if (each.Behaviour is not { } behaviour || !(isPreparing ? each.Prepares : each.Processes))
                        continue;
                    node = each.Node;
                    frame.Weight = frame.EffectiveWeight = each.Weight;
                    if (isPreparing)
                        behaviour.PrepareFrame(new(node, life), frame);
                    else
                        behaviour.ProcessFrame(new(node, life), frame, each.Binding ? each.Binding : null);
                }
            }
            catch (Exception e)
            {
                Fail(node!, e);
            }
    }

    /// <summary>Finds out which clips run, and how long that stays so.</summary>
    void Change(in FrameInfo frame)
    {
        // Counts as a change itself, so a Run that was interrupted by a nested evaluation does not
        // go on with an altered list.
        var now = ++changes;
        // All tracks are weighed before any clip is switched on. Thus every clip that is over
        // hears of its pause first, even across tracks, and the new ones start with their weight
        // set.
        foreach (var track in tracks)
            Weigh(track, Time, frame);
        foreach (var track in tracks)
            for (var i = 0; i < track.Clips.Length; i++)
                if (track.Nodes[i] is { IsOn: false } node && Holds(track.Clips[i], Time))
                    Switch(node, true, Of(frame, node));
        // A callback changed the graph, so the list is not rebuilt from a state that is out of
        // date.
        if (now != changes)
            return;
        (calmFrom, calmUntil) = (double.NegativeInfinity, double.PositiveInfinity);
        var count = 0;
        foreach (var track in tracks)
        {
            // The mixer's first entry only prepares and its last only processes. So it prepares
            // ahead of its clips, and processes when they have all done so.
            Add(track.Mixer, track, true, false);
            for (var i = 0; i < track.Clips.Length; i++)
            {
                if (track.Nodes[i] is not { } node)
                    continue;
                Limit(track.Clips[i].Start);
                Limit(track.Clips[i].End);
                if (!node.IsOn)
                    continue;
                // A blending weight changes with every moment, so the window ends at once and each
                // evaluation comes back here.
                if (track.Clips[i].IsBlending)
                    calmUntil = Time;
                Add(node, track, true, true);
            }
            Add(track.Mixer, track, false, true);
        }
        // The array only grows. Clearing the rest removes old entries, which would otherwise run
        // and keep their objects in memory.
        Array.Clear(running, count, running.Length - count);
        // Holds answers differently from the duration on, so that is an edge as well.
        Limit(Duration);

        void Add(PlayableNode node, PlayedTrack track, bool prepares, bool processes)
        {
            if (node.Behaviour == null)
                return;
            if (count == running.Length)
                Array.Resize(ref running, Math.Max(2, count * 2));
            running[count++] = new() { Behaviour = node.Behaviour, Node = node, Binding = track.Binding, Weight = node.Weight, Prepares = prepares, Processes = processes };
        }
    }

    void Limit(double time)
    {
        if (time <= Time)
            calmFrom = Math.Max(calmFrom, time);
        else
            calmUntil = Math.Min(calmUntil, time);
    }

    /// <summary>Places the clips of a track in the frame; those that are over end before any other begins.</summary>
    void Weigh(PlayedTrack track, double time, in FrameInfo frame)
    {
        for (var i = 0; i < track.Clips.Length; i++)
        {
            if (track.Nodes[i] is not { } node)
                continue;
            var clip = track.Clips[i];
            var isInside = Holds(clip, time);
            // Set before the switch below, so that a clip that ends is told of weight 0.
            node.Weight = isInside ? clip.WeightAt(time) : 0;
            if (i < track.Mixer.Weights.Length)
                track.Mixer.Weights[i] = node.Weight;
            if (!isInside && node.IsOn)
                Switch(node, false, frame);
        }
    }

    /// <summary>Whoever stays at the end stays in the last clips.</summary>
    bool Holds(TimelineClip clip, double time) =>
        time >= clip.Start && (time < clip.End || time >= Duration && clip.End >= Duration && director.Wrap == DirectorWrap.Hold);

    static FrameInfo Of(FrameInfo frame, PlayableNode node) => frame with { Weight = node.Weight, EffectiveWeight = node.Weight };

    void Switch(PlayableNode node, bool on, in FrameInfo frame)
    {
        if (node.IsOn == on || !IsAlive)
            return;
        // Set before the call, so that a callback that leads back here does not get the same call
        // twice.
        node.IsOn = on;
        Tell(node, on ? Call.Play : Call.Pause, frame);
    }

    void TellAll(Call call)
    {
        // By index, because a callback may create nodes, which would break an enumerator. Nodes
        // added meanwhile are told as well.
        for (var i = 0; i < nodes.Count; i++)
            Tell(nodes[i], call, default);
    }

    void Tell(PlayableNode node, Call call, in FrameInfo frame)
    {
        if (node.Behaviour is not { } behaviour || !IsAlive)
            return;
        var playable = new Playable(node);
        try
        {
            switch (call)
            {
                case Call.Start: behaviour.OnGraphStart(playable); break;
                case Call.Stop: behaviour.OnGraphStop(playable); break;
                case Call.Create: behaviour.OnPlayableCreate(playable); break;
                case Call.Destroy: behaviour.OnPlayableDestroy(playable); break;
                case Call.Play: behaviour.OnBehaviourPlay(playable, frame); break;
                case Call.Pause: behaviour.OnBehaviourPause(playable, frame); break;
            }
        }
        catch (Exception e)
        {
            Fail(node, e);
        }
    }

    /// <summary>
    /// Logs only the first exception of a node in a play, since a failing behaviour could otherwise
    /// log in each frame. The node keeps getting its calls.
    /// </summary>
    static void Fail(PlayableNode node, Exception e)
    {
        if (!node.HasFailed)
            EngineConsole.LogException(e);
        node.HasFailed = true;
    }

    /// <summary>
    /// One step of Run, with copies of what it needs. A null Behaviour marks a free slot.
    /// </summary>
    struct Running
    {
        public PlayableBehaviour? Behaviour;
        public PlayableNode Node;
        public VeltObject? Binding;
        public float Weight;
        public bool Prepares, Processes;
    }
}
