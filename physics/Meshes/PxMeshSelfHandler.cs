/*
 * Hands the work of a mesh handler back to the target, with its cancel source by reference, so
 * that callers replace the target's own.
 */
using DAraz;

namespace ZPhysx.Velt;

/// <summary>For targets that take their meshes themselves.</summary>
public sealed class PxMeshSelfHandler<M> : IPxMeshHandler<IMeshColliderProxy<M>, M> where M : MeshBase
{
    /// <summary>
    /// Without state, so one instance serves every target of this M.
    /// </summary>
    public static readonly PxMeshSelfHandler<M> Default = new();

    public ref ZCancelSource? GetCancelSource(IMeshColliderProxy<M> target) => ref target.CancelSource;
    public void ApplyMesh(IMeshColliderProxy<M> target, M? mesh) => target.ApplyMesh(mesh);
    public bool IsTargetValid(IMeshColliderProxy<M> target) => target.IsValid;
}
