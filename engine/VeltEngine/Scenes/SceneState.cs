namespace VeltEngine;

/// <summary>The root objects of a scene. They sleep until the scene wakes as a whole.</summary>
sealed class SceneState(string name, int buildIndex, bool isAwake)
{
    public TransformList Roots;

    public string Name => name;
    public int BuildIndex => buildIndex;
    public bool IsAwake { get; private set; } = isAwake;
    public bool IsGone { get; private set; }

    /// <summary>Takes a root over, from another scene if need be, with all that follows from it.</summary>
    public void Adopt(Scenode root)
    {
        root.Home?.Remove(root.Transform);
        Add(root.Transform);
        root.RefreshActive();
    }

    public void Add(Transform root)
    {
        Roots.Add(root);
        root.Scenode.Home = this;
    }

    public void Remove(Transform root)
    {
        Roots.Remove(root);
        root.Scenode.Home = null;
    }

    public void Wake()
    {
        IsAwake = true;
        Activation.Set(Roots.Span.ToArray(), true);
    }

    public void Destroy()
    {
        // Events of the dying may leave new objects behind, though not for ever.
        for (var sweep = 0; sweep < 4 && Roots.Count > 0; sweep++)
            foreach (var root in Roots.Span.ToArray())
                VeltObject.DestroyImmediate(root.Scenode);
        IsGone = true;
    }
}
