namespace VeltEngine.Timeline;

/// <summary>All playables of a director, and the order in which they hear of a frame. Each call may stop the director.</summary>
sealed class TimelineGraph(TimelineDirector director)
{
    enum Call { Start, Stop, Create, Destroy, Play, Pause, Prepare, Process }

    readonly List<PlayableNode> nodes = [];
    readonly List<PlayedTrack> tracks = [];

    public TimelineDirector Director => director;
    public PlayableNode? Root { get; private set; }
    public bool IsAlive { get; private set; } = true;
    public bool IsPlaying { get; private set; }
    public bool IsDone { get; set; }
    public double Duration { get; private set; }

    public void Build(PlayableAsset asset)
    {
        Duration = asset.Duration;
        Root = asset.CreatePlayable(new(this), director.Scenode).Node;
        if (Root != null)
            Root.Duration = Duration;
    }

    public Playable Create(PlayableBehaviour? behaviour, int inputs)
    {
        var node = new PlayableNode(this, behaviour, inputs);
        nodes.Add(node);
        Tell(node, Call.Create, default);
        return new(node);
    }

    /// <summary>Makes a track's mixer, then its clips. One that fails is left out.</summary>
    public PlayableNode? Add(TrackAsset track, Scenode owner)
    {
        try
        {
            if (track.CreateTrackMixer(new(this), owner, track.Clips.Count).Node is not { } mixer)
                return null;
            var played = new PlayedTrack(track, mixer) { Binding = director.GetBinding(track) };
            for (var i = 0; i < played.Clips.Length; i++)
                if (track.CreateClipPlayable(new(this), owner, played.Clips[i]).Node is { } node)
                {
                    node.Duration = played.Clips[i].Duration * played.Clips[i].TimeScale;
                    played.Nodes[i] = node;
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
                played.Binding = target;
    }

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

    public void Leave()
    {
        foreach (var track in tracks)
            foreach (var node in track.Nodes)
                if (node != null)
                    Switch(node, false, default);
    }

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
        if (Root != null)
            Root.Time = time;
        var frame = new FrameInfo { DeltaTime = passed, SeekOccurred = seek };
        foreach (var track in tracks)
            Weigh(track, time, frame);
        foreach (var track in tracks)
            for (var i = 0; i < track.Clips.Length; i++)
                if (track.Nodes[i] is { IsOn: false } node && Holds(track.Clips[i], time))
                    Switch(node, true, Of(frame, node));
        foreach (var track in tracks)
        {
            Tell(track.Mixer, Call.Prepare, Of(frame, track.Mixer));
            foreach (var node in track.Nodes)
                if (node is { IsOn: true })
                    Tell(node, Call.Prepare, Of(frame, node));
        }
        foreach (var track in tracks)
        {
            object? binding = track.Binding ? track.Binding : null;
            foreach (var node in track.Nodes)
                if (node is { IsOn: true })
                    Tell(node, Call.Process, Of(frame, node), binding);
            Tell(track.Mixer, Call.Process, Of(frame, track.Mixer), binding);
        }
    }

    /// <summary>Places the clips of a track in the frame; those that are over end before any other begins.</summary>
    void Weigh(PlayedTrack track, double time, in FrameInfo frame)
    {
        track.Mixer.Time = time;
        for (var i = 0; i < track.Clips.Length; i++)
        {
            if (track.Nodes[i] is not { } node)
                continue;
            var clip = track.Clips[i];
            var isInside = Holds(clip, time);
            node.Time = clip.ToLocalTime(time);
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
        node.IsOn = on;
        Tell(node, on ? Call.Play : Call.Pause, frame);
    }

    void TellAll(Call call)
    {
        for (var i = 0; i < nodes.Count; i++)
            Tell(nodes[i], call, default);
    }

    void Tell(PlayableNode node, Call call, in FrameInfo frame, object? binding = null)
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
                case Call.Prepare: behaviour.PrepareFrame(playable, frame); break;
                case Call.Process: behaviour.ProcessFrame(playable, frame, binding); break;
            }
        }
        catch (Exception e)
        {
            if (!node.HasFailed)
                EngineConsole.LogException(e);
            node.HasFailed = true;
        }
    }
}
