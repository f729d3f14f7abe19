using DAraz;
using DAraz.Interface;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Makes the copies of materials that models change.</summary>
public sealed class ZModelMaterialMgr : ZSingleton<ZModelMaterialMgr>, ILifecycle, ILateUpdate
{
    public void Init() { }

    public void UnInit() { }

    public void LateUpdate(float deltaTime) { }

    public ZModelMaterial InstanceMat(Material orgMat) => Copy(orgMat, null);

    /// <returns>null if there is no such material</returns>
    public async VeltTask<ZModelMaterial?> InstanceMatAsync(string matPath, ZCancelSource cancelSource) =>
        await ZResLoader.Instance.LoadAssetAsync<Material>(matPath, cancelSource.CreateToken()) is { } asset ? Copy(asset, asset) : null;

    public void ReleaseMat(ref ZModelMaterial? zModelMaterial) => ZModelMaterial.Return(ref zModelMaterial);

    // A copy that was used before still has what its last owner set.
    static ZModelMaterial Copy(Material source, Material? asset)
    {
        var copy = ZResLoader.Instance.CreateMaterialInstance(source);
        copy.CopyFrom(source);
        return ZModelMaterial.Rent(copy, asset)!;
    }
}
