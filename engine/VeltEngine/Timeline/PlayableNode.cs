namespace VeltEngine.Timeline;

/// <summary>One playable of a graph.</summary>
sealed class PlayableNode(TimelineGraph graph, PlayableBehaviour? behaviour, int inputs)
{
    public readonly TimelineGraph Graph = graph;
    public readonly PlayableBehaviour? Behaviour = behaviour;
    public readonly PlayableNode?[] Inputs = new PlayableNode?[inputs];
    public readonly float[] Weights = new float[inputs];
    public double Duration = double.PositiveInfinity;

    /// <summary>None for a mixer.</summary>
    public TimelineClip? Clip;

    double speed = 1;
    double time;
    int timeSetIn = -1;

    /// <summary>Only that of the root counts.</summary>
    public double Speed
    {
        get => speed;
        set
        {
            speed = value;
            if (Graph.Root == this)
                Graph.Speed = value;
        }
    }

    /// <summary>What is set counts until the next evaluation.</summary>
    public double Time
    {
        get => timeSetIn == Graph.Evaluations ? time : Clip?.ToLocalTime(Graph.Time) ?? Graph.Time;
        set => (time, timeSetIn) = (value, Graph.Evaluations);
    }

    /// <summary>It was told to play and not yet to pause.</summary>
    public bool IsOn;

    /// <summary>Its first failure has been told.</summary>
    public bool HasFailed;

    public float Weight = 1;
}
