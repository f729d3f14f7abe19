namespace VeltEngine.Timeline;

/// <summary>One playable of a graph.</summary>
sealed class PlayableNode(TimelineGraph graph, PlayableBehaviour? behaviour, int inputs)
{
    public readonly TimelineGraph Graph = graph;
    public readonly PlayableBehaviour? Behaviour = behaviour;
    public readonly PlayableNode?[] Inputs = new PlayableNode?[inputs];
    public readonly float[] Weights = new float[inputs];
    public double Time, Duration = double.PositiveInfinity, Speed = 1;

    /// <summary>It was told to play and not yet to pause.</summary>
    public bool IsOn;

    /// <summary>Its first failure has been told.</summary>
    public bool HasFailed;

    public float Weight = 1;
}
