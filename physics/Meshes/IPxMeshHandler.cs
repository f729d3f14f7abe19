using DAraz;

namespace ZPhysx.Velt;

/// <summary>Takes meshes for its targets.</summary>
public interface IPxMeshHandler<T, M> where M : MeshBase
{
    /// <summary>Filled while a mesh is on its way. Whoever returns it does without the mesh.</summary>
    ref ZCancelSource? GetCancelSource(T target);

    /// <param name="mesh">null if there is none</param>
    void ApplyMesh(T target, M? mesh);

    bool IsTargetValid(T target);
}
