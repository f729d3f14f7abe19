/*
 * Registers a material with the renderer once per InstanceId; the base class counts holders and
 * unregisters the number in OnDispose.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

public sealed class MaterialBatchAssets(EntityRenderer renderer, Func<double>? now = null) : VeltBatchAssets<Material>(now)
{
    protected override uint OnRegister(Material material) => renderer.RegisterMaterial(material);
    protected override void OnUnregister(uint batchId) => renderer.UnregisterMaterial(batchId);
}
