namespace ZResource;

/// <summary>
/// Copies of shared materials for models that change them. While copies of a material are in use, returned ones are used again.
/// </summary>
public sealed class MaterialPool
{
    // By the instance id of the source, and of each copy in use.
    readonly Dictionary<int, MaterialContainer> sourceContainer_ = new(59), instanceId2Container_ = new(131);

    /// <summary>Copies that somebody has.</summary>
    public int InUse => instanceId2Container_.Count;

    public Material Get(Material source)
    {
        if (!sourceContainer_.TryGetValue(source.InstanceId, out var container))
            sourceContainer_.Add(source.InstanceId, container = new(source));
        var copy = container.Get();
        instanceId2Container_.Add(copy.InstanceId, container);
        return copy;
    }

    /// <param name="poolNotExist">No copy of the source is in use any more, or the pool does not know this one.</param>
    public bool Release(Material copy, out bool poolNotExist)
    {
        poolNotExist = true;
        if (!instanceId2Container_.Remove(copy.InstanceId, out var container))
        {
            ZDebug.LogError("[MaterialPool]Release material not in pool... {0}", copy);
            return false;
        }
        container.Release(copy);
        poolNotExist = container.MatRefCount == 0;
        if (poolNotExist)
        {
            sourceContainer_.Remove(container.SourceId);
            container.DestroyCopies();
        }
        return true;
    }
}
