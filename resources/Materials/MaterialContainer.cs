namespace ZResource;

/// <summary>The copies of one material: those in use are counted, those that came back wait here.</summary>
sealed class MaterialContainer(Material source)
{
    readonly Stack<Material> idle_ = [];

    public int SourceId { get; } = source.InstanceId;

    public int MatRefCount { get; private set; }

    public Material Get()
    {
        MatRefCount++;
        return idle_.TryPop(out var copy) && copy ? copy : new(source);
    }

    public void Release(Material copy)
    {
        MatRefCount--;
        idle_.Push(copy);
    }

    public void DestroyCopies()
    {
        foreach (var copy in idle_)
            VeltObject.Destroy(copy);
        idle_.Clear();
    }
}
