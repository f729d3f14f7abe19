namespace ZPhysx;

/// <summary>The single meshes of the game. They are released some time after they were given up, if no collider uses them then.</summary>
public class MeshCollection
{
    readonly Dictionary<nint, MeshBase> meshDict_ = [];
    readonly List<nint> disposeList_ = [];

    public void Add(MeshBase mesh) => meshDict_[mesh.HandlePtr] = mesh;

    public void DelayDispose(MeshHandle handle) => disposeList_.Add(handle.HandlePtr);

    /// <summary>What is still used stays, until somebody gives it up again.</summary>
    public void ProcessDispose()
    {
        foreach (var handle in disposeList_)
            if (meshDict_.TryGetValue(handle, out var mesh) && mesh.GetRefCount() == 0)
            {
                OnMeshRemove(mesh);
                mesh.Dispose();
                meshDict_.Remove(handle);
            }
        disposeList_.Clear();
    }

    protected virtual void OnMeshRemove(MeshBase mesh) { }
}
