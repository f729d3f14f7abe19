namespace VeltEngine.Playback;

/// <summary>States that fade into each other, over the layers below.</summary>
public sealed class PlayLayer : PlayNode
{
    const int Usual = 16;

    readonly List<PlayState> states = new(Usual), copies = [];
    float weight;
    Fade fade;
    bool[]? allowed;

    internal PlayLayer() { }

    public float Weight
    {
        get => weight;
        set
        {
            weight = value;
            fade = default;
        }
    }

    /// <summary>The weight that a layer gets when something is played on it.</summary>
    public float TargetWeight { get; set; } = 1;
    /// <summary>Adds its clips to the pose below instead of covering it.</summary>
    public bool IsAdditive { get; set; }
    /// <summary>While it plays, the animator asks the components beside it where limbs and looks go.</summary>
    public bool ApplyIK { get; set; }
    public float Speed { get; set; } = 1;
    public BodyMask? Mask { get; set; }
    /// <summary>What was played last.</summary>
    public PlayState? Current { get; private set; }

    /// <summary>
    /// Fades to a state from whatever plays. It goes on from its present time; its end event is cleared, so set that afterwards.
    /// </summary>
    /// <param name="fade">Seconds from nothing to full weight; part of the way takes part of the time.</param>
    public void Play(PlayState s, float fade = 0)
    {
        s.AttachTo(this);
        s.OnEnd = null;
        s.NormalizedEndTime = 1;
        s.IsPlaying = true;
        Current = s;
        if (weight <= 0)
        {
            // Nothing can be seen of the others, so the layer itself fades in.
            StopOthers(s);
            s.Weight = 1;
            StartFade(TargetWeight, fade);
            return;
        }
        if (this.fade.IsOn ? !this.fade.IsTowards(TargetWeight) : weight != TargetWeight)
            StartFade(TargetWeight, fade);
        if (fade <= 0)
        {
            StopOthers(s);
            s.Weight = 1;
            return;
        }
        foreach (var state in states)
            state.FadeTo(ReferenceEquals(state, s) ? 1 : 0, 1 / fade);
    }

    /// <summary>Starts a state beside the others, at a weight that is set by hand.</summary>
    public void Add(PlayState s)
    {
        s.AttachTo(this);
        s.IsPlaying = true;
    }

    public void Stop()
    {
        foreach (var state in states)
            state.Stop();
        Current = null;
    }

    public void StartFade(float weight, float seconds)
    {
        if (seconds <= 0)
            SetFaded(weight);
        else
            fade = new Fade(weight, MathF.Abs(weight - this.weight) / seconds);
    }

    /// <summary>Until it has faded out.</summary>
    internal void Keep(PlayState copy, float weight)
    {
        var isPlaying = copy.IsPlaying;
        copy.AttachTo(this);
        (copy.Weight, copy.IsPlaying) = (weight, isPlaying);
        copies.Add(copy);
    }

    internal void Join(PlayState s) => states.Add(s);

    internal override void Leave(PlayState s)
    {
        states.Remove(s);
        if (ReferenceEquals(Current, s))
            Current = null;
    }

    internal void Advance(float dt, List<PlayState> ended)
    {
        if (fade.IsOn)
        {
            var next = fade.Step(weight, dt);
            if (next == fade.Target)
                SetFaded(next);
            else
                weight = next;
        }
        DropCopies();
        foreach (var state in states)
        {
            state.Advance(dt, Speed);
            if (state is { IsPlaying: true, IsPastEnd: true, OnEnd: not null })
                ended.Add(state);
        }
    }

    internal void Bind(Skeleton skeleton)
    {
        allowed = skeleton.Allowed(Mask);
        foreach (var state in states)
            if (state.Weight > 0)
                state.Bind(skeleton);
    }

    void DropCopies()
    {
        for (var i = copies.Count - 1; i >= 0; i--)
            if (copies[i].Weight <= 0)
            {
                copies[i].AttachTo(null);
                copies.RemoveAt(i);
            }
    }

    internal void Sample(PoseMixer mixer)
    {
        mixer.BeginLayer(allowed);
        foreach (var state in states)
            if (state.Weight > 0)
                state.Sample(mixer, IsAdditive ? state.Weight * weight : state.Weight, IsAdditive);
        if (!IsAdditive)
            mixer.EndLayer(weight);
    }

    void SetFaded(float to)
    {
        Weight = to;
        if (to <= 0)
            Stop();
    }

    void StopOthers(PlayState s)
    {
        foreach (var state in states)
            if (!ReferenceEquals(state, s))
                state.Stop();
    }
}
