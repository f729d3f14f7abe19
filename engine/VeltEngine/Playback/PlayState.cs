namespace VeltEngine.Playback;

/// <summary>Something that plays on a layer, with its own time, speed and weight. It can be detached and used again.</summary>
public abstract class PlayState : PlayNode
{
    PlayNode? place;
    Fade fade;
    float weight, passed;

    /// <summary>What the state was made for.</summary>
    public object? Key { get; set; }
    public float Speed { get; set; } = 1;

    public float Weight
    {
        get => weight;
        set
        {
            weight = value;
            fade = default;
        }
    }

    /// <summary>In seconds. It runs on past the length; the last pose stays, or the next round begins.</summary>
    public float Time { get; set; }

    /// <summary>Goes to a time as if it had played until then: what the clip moves the whole body by on the way counts.</summary>
    public void PlayTo(float time) => (Time, passed) = (time, passed + time - Time);

    /// <summary>1 for a whole length; the whole part counts rounds.</summary>
    public float NormalizedTime { get => Length > 0 ? Time / Length : 0; set => Time = value * Length; }

    public abstract float Length { get; }
    public abstract bool IsLooping { get; }

    /// <summary>It is attached and has something to play.</summary>
    public virtual bool IsValid => place != null;
    public bool IsPlaying { get; set; }

    /// <summary>Playing, and there to stay.</summary>
    public bool IsActive => IsPlaying && (fade.IsOn ? fade.Target : weight) > 0;
    public bool IsStopped => !IsPlaying && weight == 0;

    /// <summary>Called in every frame that finds the state at or past its end time, until it is cleared or the end moves.</summary>
    public Action? OnEnd { get; set; }
    public float NormalizedEndTime { get; set; } = 1;

    internal bool IsPastEnd => NormalizedTime >= NormalizedEndTime;

    /// <summary>Moves the state to a layer, or to the root of a graph; it keeps its time. Null takes it out and stops it.</summary>
    public void AttachTo(PlayNode? root)
    {
        if (ReferenceEquals(root, place))
            return;
        place?.Leave(this);
        place = root;
        if (root is PlayLayer layer)
            layer.Join(this);
        else
            Stop();
    }

    /// <summary>
    /// Lets the state begin elsewhere without a jump: what it shows now stays on its layer and fades out with the others, while the
    /// state itself starts from nothing.
    /// </summary>
    public void LeaveCopy()
    {
        if (weight <= 0 || place is not PlayLayer layer || Copy() is not { } copy)
            return;
        (copy.Speed, copy.Time, copy.IsPlaying) = (Speed, Time, IsPlaying);
        layer.Keep(copy, weight);
        copy.fade = fade;
        Weight = 0;
    }

    /// <summary>Null for those that cannot be copied.</summary>
    private protected virtual PlayState? Copy() => null;

    internal void Stop()
    {
        IsPlaying = false;
        (Weight, Time, passed) = (0, 0, 0);
    }

    /// <summary>The time played since the last pose, without jumps to other times.</summary>
    private protected float TakePassed()
    {
        var time = passed;
        passed = 0;
        return time;
    }

    /// <summary>Goes along with another state.</summary>
    /// <param name="share">of a round, that has passed since the last pose</param>
    internal void Follow(float normalizedTime, float share) => (NormalizedTime, passed) = (normalizedTime, share * Length);

    internal void FadeTo(float target, float speed) => fade = weight == target ? default : new Fade(target, speed);

    internal void Advance(float dt, float layerSpeed)
    {
        if (IsPlaying)
        {
            var step = dt * layerSpeed * Speed;
            (Time, passed) = (Time + step, passed + step);
        }
        if (!fade.IsOn)
            return;
        weight = fade.Step(weight, dt);
        if (weight != fade.Target)
            return;
        fade = default;
        if (weight == 0)
            Stop();
    }

    /// <summary>Finds what its clips move on a body; once, until one of them changes.</summary>
    internal abstract void Bind(Skeleton skeleton);

    /// <summary>Runs on any thread, beside other bodies.</summary>
    internal abstract void Sample(PoseMixer mixer, float weight, bool isAdditive);
}
