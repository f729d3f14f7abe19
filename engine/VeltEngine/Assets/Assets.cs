namespace VeltEngine;

/// <summary>Gives single assets back.</summary>
public static class Assets
{
    /// <summary>Destroys a loaded asset. The next load makes it anew.</summary>
    public static void Unload(VeltObject asset)
    {
        if (asset)
            AssetBundle.Drop(asset);
    }

    /// <summary>Destroys all loaded assets that nothing refers to any more, neither objects nor code.</summary>
    public static AsyncOperation UnloadUnused()
    {
        var operation = new AsyncOperation();
        return LoadQueue.Start(new UnusedJob(operation), operation);
    }
}
