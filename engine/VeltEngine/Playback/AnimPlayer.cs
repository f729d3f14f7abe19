namespace VeltEngine.Playback;

/// <summary>Plays clips in layers on the animator of the same object.</summary>
public sealed class AnimPlayer : Behaviour
{
    readonly Dictionary<AnimationClip, ClipPlayState> states = [];
    Animator? animator;

    public Animator Animator => animator ? animator! : animator = GetComponent<Animator>() ?? throw new InvalidOperationException($"{Name} has no animator to play on.");

    public PlayGraph Graph { get; } = new();
    public bool IsInitialized => IsAwake;

    /// <summary>Of everything that plays here.</summary>
    public float Speed { get => Graph.Speed; set => Graph.Speed = value; }

    /// <summary>A layer that is missing is made.</summary>
    public PlayLayer this[int index] => Graph.LayerAt(index);

    /// <summary>How many layers there are at least.</summary>
    public int LayerCapacity
    {
        get => Graph.LayerCount;
        set
        {
            if (value > 0)
                Graph.LayerAt(value - 1);
        }
    }

    /// <summary>No time passes here; the last pose stays.</summary>
    public bool IsPaused { get => Graph is { IsValid: true, IsPlaying: false }; set => Graph.IsPlaying = Graph.IsValid && !value; }

    /// <summary>Shows the present pose at once; no time passes and nobody is told of an end.</summary>
    public void Evaluate() => Animator.Show(Graph);

    /// <summary>Plays a clip on the lowest layer; it has one state, which goes on where it was.</summary>
    public PlayState Play(AnimationClip clip, float fade = 0)
    {
        if (!states.TryGetValue(clip, out var state))
            states[clip] = state = new ClipPlayState { Clip = clip, Key = clip };
        Graph.LayerAt(0).Play(state, fade);
        return state;
    }

    /// <summary>Runs after all else that makes the pose, whenever that is made.</summary>
    public JobNode InsertOutputJob<T>(in T job) where T : struct, IPoseJob => Animator.Insert(job);

    public void Stop() => Graph.Stop();

    private protected override void OnEnd() => Graph.IsValid = Graph.IsPlaying = false;
}
