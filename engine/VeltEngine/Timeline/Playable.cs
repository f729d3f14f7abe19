/*
 * Refers to a node together with the life number of its graph, so a handle from an earlier life of
 * a reused graph can be told apart. Time, Duration and Speed read as 0 without a node, while
 * setting them goes through Valid and throws if the handle is stale.
 */
namespace VeltEngine.Timeline;

/// <summary>Handle of one playable. It is invalid once its graph is gone.</summary>
public readonly struct Playable : IEquatable<Playable>
{
    internal readonly PlayableNode? Node;
    readonly int life;

    /// <summary>
    /// Takes the graph's present life, so the handle is valid for the life in which it is made.
    /// </summary>
    internal Playable(PlayableNode? node) : this(node, node?.Graph.Life ?? 0) { }

    internal Playable(PlayableNode? node, int life) => (Node, this.life) = (node, life);

    public PlayableGraph Graph => new(Node?.Graph, life);

    /// <summary>Seconds since the beginning of the clip.</summary>
    public double Time { get => Node?.Time ?? 0; set => Valid.Time = value; }

    public double Duration { get => Node?.Duration ?? 0; set => Valid.Duration = value; }

    public double Speed { get => Node?.Speed ?? 0; set => Valid.Speed = value; }

    public int InputCount => Node?.Inputs.Length ?? 0;

    PlayableNode Valid => IsValid() ? Node! : throw new InvalidOperationException("The playable is gone.");

    /// <summary>
    /// The graph must be alive and still in the same life; a renewed graph alone isn't enough.
    /// </summary>
    public bool IsValid() => Node is { Graph.IsAlive: true } && Node.Graph.Life == life;

    public Playable Input(int i) => new(Node?.Inputs[i]);

    public float InputWeight(int i) => Node?.Weights[i] ?? 0;

    public T? Behaviour<T>() where T : PlayableBehaviour => Node?.Behaviour as T;

    public bool Equals(Playable other) => Node == other.Node && life == other.life;

    public override bool Equals(object? obj) => obj is Playable other && Equals(other);

    public override int GetHashCode() => Node?.GetHashCode() ?? 0;
}
