using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.Easy;

public partial class PhysxScene
{
    const int ChunkSize = 128;

    struct WeakRef
    {
        public ulong Handle;
        public WeakReference<SceneObject>? Object;
    }

    // By the slot of the handle; slots are numbered without gaps.
    WeakRef[] cache = new WeakRef[ChunkSize];
    int nextChunk;

    /// <summary>Does not keep the object alive. What stood for an older object in the same slot goes.</summary>
    internal void CacheSceneObject(SceneObject sceneObject)
    {
        var slot = (int)(uint)sceneObject.Handle;
        if (slot >= cache.Length)
            Array.Resize(ref cache, Math.Max(slot + 1, cache.Length * 2));
        ref var entry = ref cache[slot];

        // The end of a removed collider is reported after its slot may have been used again.
        if (entry.Handle >> 32 > sceneObject.Handle >> 32)
            return;
        entry.Handle = sceneObject.Handle;
        if (entry.Object == null)
            entry.Object = new(sceneObject);
        else
            entry.Object.SetTarget(sceneObject);
    }

    internal bool TryGetCached<T>(ulong handle, out T? value) where T : SceneObject
    {
        value = null;
        if ((uint)handle is var slot && slot < (uint)cache.Length && cache[slot].Handle == handle && cache[slot].Object!.TryGetTarget(out var known))
            value = known as T;
        return value != null;
    }

    /// <summary>Forgets objects that are gone, some at a time.</summary>
    public void GcUpdate(int chunkCount)
    {
        for (; chunkCount > 0; chunkCount--)
        {
            if (nextChunk * ChunkSize >= cache.Length)
                nextChunk = 0;
            var first = nextChunk++ * ChunkSize;
            foreach (ref var entry in cache.AsSpan(first, Math.Min(ChunkSize, cache.Length - first)))
                if (entry.Handle != 0 && !(entry.Object!.TryGetTarget(out _) && scene_obj_isvalid(Handle, entry.Handle)))
                    entry = default;
        }
    }

    void ForgetObjects()
    {
        foreach (ref var entry in cache.AsSpan())
            if (entry.Object?.TryGetTarget(out var known) == true)
                (known.Scene, known.Handle) = (null, 0);
        cache = new WeakRef[ChunkSize];
    }
}
