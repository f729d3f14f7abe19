namespace VeltEngine;

public partial class VeltObject
{
    /// <summary>
    /// Destroys an object at the next destruction point of the frame, or at the first one after the delay in game time.
    /// Until then it counts as alive.
    /// </summary>
    public static void Destroy(VeltObject? o, float delay = 0)
    {
        if (o)
            Destruction.Add(o!, delay);
    }

    public static void DestroyImmediate(VeltObject? o)
    {
        if (o)
            o!.DestroyNow();
    }

    /// <summary>Keeps the object, with the whole tree it stands in, when scenes are replaced.</summary>
    public static void DontDestroyOnLoad(VeltObject o)
    {
        var node = o as Scenode ?? (o as Component)?.Scenode;
        if (node)
            SceneManager.Survivors.Adopt(node!.Transform.Root.Scenode);
    }

    internal virtual void DestroyNow()
    {
        IsGone = true;
        Release();
    }

    /// <summary>Frees what an asset holds outside of managed memory. Called once.</summary>
    internal virtual void Release() { }
}
