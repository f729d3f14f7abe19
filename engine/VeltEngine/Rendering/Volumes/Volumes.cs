namespace VeltEngine;

public static class Volumes
{
    static readonly List<Volume> ordered = [];

    public static VolumeStack Stack { get; } = new();

    /// <summary>Blends the volumes that act on a viewer into the stack, by rising priority.</summary>
    public static void Update(Transform viewer, int layerMask)
    {
        Stack.Reset();
        ordered.Clear();
        foreach (var volume in Volume.Running)
            if ((layerMask >> volume.Scenode.Layer & 1) != 0 && volume.Effective)
                ordered.Add(volume);
        InsertionSort();
        var position = viewer.Position;
        foreach (var volume in ordered)
        {
            var weight = Mathf.Clamp01(volume.Weight) * volume.FactorAt(position);
            if (weight > 0)
                Stack.Apply(volume.Effective!, weight);
        }
        ordered.Clear();
    }

    /// <summary>Few volumes, nearly in order, and equal priorities must keep theirs.</summary>
    static void InsertionSort()
    {
        for (var i = 1; i < ordered.Count; i++)
        {
            var volume = ordered[i];
            var to = i;
            for (; to > 0 && ordered[to - 1].Priority > volume.Priority; to--)
                ordered[to] = ordered[to - 1];
            ordered[to] = volume;
        }
    }
}
