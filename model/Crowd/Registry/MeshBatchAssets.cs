/*
 * Gives meshes their renderer numbers through the base class, which registers each InstanceId once
 * and unregisters it in OnDispose.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

public sealed class MeshBatchAssets(EntityRenderer renderer, Func<double>? now = null) : VeltBatchAssets<Mesh>(now)
{
    protected override uint OnRegister(Mesh mesh) => renderer.RegisterMesh(mesh);
    protected override void OnUnregister(uint batchId) => renderer.UnregisterMesh(batchId);
}
