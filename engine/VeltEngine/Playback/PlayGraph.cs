namespace VeltEngine.Playback;

/// <summary>The layers that make up one pose.</summary>
public sealed class PlayGraph
{
    /// <summary>Of all graphs that are just being moved on: whoever is told of an end may do so with another one.</summary>
    static readonly List<PlayState> ended = [];

    readonly List<PlayLayer> layers = [];

    public bool IsValid { get; internal set; } = true;
    public bool IsPlaying { get; internal set; } = true;

    /// <summary>States may wait here until a layer plays them.</summary>
    public PlayNode Root { get; } = new();

    internal float Speed { get; set; } = 1;

    /// <summary>Makes the layers up to the wanted one. At first only the lowest can be seen.</summary>
    internal PlayLayer LayerAt(int index)
    {
        while (layers.Count <= index)
            layers.Add(new PlayLayer { Weight = layers.Count == 0 ? 1 : 0 });
        return layers[index];
    }

    internal int LayerCount => layers.Count;

    internal PlayLayer? FindLayer(int index) => (uint)index < (uint)layers.Count ? layers[index] : null;

    internal void Stop()
    {
        foreach (var layer in layers)
            layer.Stop();
    }

    /// <summary>Moves times and weights on, then tells about states that are past their end.</summary>
    internal void Advance(float dt)
    {
        if (!IsPlaying || dt <= 0)
            return;
        var first = ended.Count;
        foreach (var layer in layers)
            layer.Advance(dt * Speed, ended);
        // Whoever is told may play, stop and detach states of this graph.
        for (var i = first; i < ended.Count; i++)
            if (ended[i] is { IsPlaying: true, IsPastEnd: true, OnEnd: { } tell })
                try
                {
                    tell();
                }
                catch (Exception e)
                {
                    EngineConsole.LogException(e);
                }
        ended.RemoveRange(first, ended.Count - first);
    }

    /// <param name="above">cover all layers of the graph, the last first</param>
    internal void Bind(Skeleton skeleton, List<PlayLayer> above)
    {
        foreach (var layer in above)
            layer.Bind(skeleton);
        foreach (var layer in layers)
            if (layer.Weight > 0)
                layer.Bind(skeleton);
    }

    internal void Sample(Pose pose, List<PlayLayer> above)
    {
        var mixer = PoseMixer.Begin(pose);
        for (var i = above.Count - 1; i >= 0; i--)
            above[i].Sample(mixer);
        for (var i = layers.Count - 1; i >= 0; i--)
            if (!layers[i].IsAdditive && layers[i].Weight > 0)
                layers[i].Sample(mixer);
        foreach (var layer in layers)
            if (layer.IsAdditive && layer.Weight > 0)
                layer.Sample(mixer);
        pose.Take(mixer);
    }
}
