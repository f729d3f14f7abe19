using DAraz;
using DAraz.Interface;
using Orvex.Core;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Makes the copies of materials that models change.</summary>
public sealed class ZModelMaterialMgr : ZSingleton<ZModelMaterialMgr>, ILifecycle, ILateUpdate
{
    // Entities may still be drawn with a copy in the frame in which it is given back.
    List<ZModelMaterial> removeList_ = new(64), delayRemoveList_ = new(64);

    public void Init() { }

    public void UnInit()
    {
        clearRemoveList();
        clearRemoveList();
    }

    public void LateUpdate(float deltaTime) => clearRemoveList();

    public ZModelMaterial InstanceMat(Material orgMat) => Copy(orgMat, null);

    /// <returns>null if there is no such material</returns>
    public async VeltTask<ZModelMaterial?> InstanceMatAsync(string matPath, ZCancelSource cancelSource) =>
        await ZResLoader.Instance.LoadAssetAsync<Material>(matPath, cancelSource.CreateToken()) is { } asset ? Copy(asset, asset) : null;

    public void ReleaseMat(ref ZModelMaterial? zModelMaterial)
    {
        if (zModelMaterial == null)
            return;
        if (!GameContext.UseECSModel)
        {
            ZModelMaterial.Return(ref zModelMaterial);
            return;
        }
        delayRemoveList_.Add(zModelMaterial);
        zModelMaterial = null;
    }

    void clearRemoveList()
    {
        foreach (var material in removeList_)
            material.Recycle();
        removeList_.Clear();
        (removeList_, delayRemoveList_) = (delayRemoveList_, removeList_);
    }

    // A copy that was used before still has what its last owner set.
    static ZModelMaterial Copy(Material source, Material? asset)
    {
        var copy = ZResLoader.Instance.CreateMaterialInstance(source);
        copy.CopyFrom(source);
        return ZModelMaterial.Rent(copy, asset)!;
    }
}
