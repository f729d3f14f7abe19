namespace VeltEngine.Timeline;

/// <summary>Handle of all that a director plays.</summary>
public readonly struct PlayableGraph
{
    internal readonly TimelineGraph? Inner;
    readonly int life;

    internal PlayableGraph(TimelineGraph? inner) : this(inner, inner?.Life ?? 0) { }

    internal PlayableGraph(TimelineGraph? inner, int life) => (Inner, this.life) = (inner, life);

    public int RootCount => IsValid() ? 1 : 0;

    public IReferenceTable Resolver => Inner?.Director ?? throw new InvalidOperationException("The graph is gone.");

    public bool IsValid() => Inner is { IsAlive: true } && Inner.Life == life;

    public bool IsPlaying() => IsValid() && Inner!.IsPlaying;

    /// <summary>The timeline has come to its end and does not go on.</summary>
    public bool IsDone() => Inner is { IsDone: true } && Inner.Life == life;

    public Playable Root(int i) => i == 0 ? new(Inner?.Root) : default;
}
