namespace VeltEngine.Timeline;

/// <summary>Handle of all that a director plays.</summary>
public readonly struct PlayableGraph
{
    internal readonly TimelineGraph? Inner;

    internal PlayableGraph(TimelineGraph? inner) => Inner = inner;

    public int RootCount => IsValid() ? 1 : 0;

    public IReferenceTable Resolver => Inner?.Director ?? throw new InvalidOperationException("The graph is gone.");

    public bool IsValid() => Inner is { IsAlive: true };

    public bool IsPlaying() => Inner is { IsAlive: true, IsPlaying: true };

    /// <summary>The timeline has come to its end and does not go on.</summary>
    public bool IsDone() => Inner is { IsDone: true };

    public Playable Root(int i) => i == 0 ? new(Inner?.Root) : default;
}
