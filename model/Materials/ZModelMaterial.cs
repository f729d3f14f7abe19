using DAraz.Pool;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A copy of a material that one renderer has for itself, so that what is set on it shows on no other model.</summary>
public sealed class ZModelMaterial : IObjPooled
{
    static readonly ZObjectPool<ZModelMaterial> pool_ = new(static () => new ZModelMaterial(), 0, 0);

    Material? mat_, matAsset_;

    public Material Mat => mat_!;

    /// <param name="matAsset">the loaded material that the copy was made of, if it is to be released with it</param>
    public static ZModelMaterial? Rent(Material? material, Material? matAsset)
    {
        if (material is null)
            return null;
        var copy = pool_.Rent();
        (copy.mat_, copy.matAsset_) = (material, matAsset);
        return copy;
    }

    public static void Return(ref ZModelMaterial? modelMat) => pool_.Return(ref modelMat);

    public void Recycle() => pool_.Recycle(this);

    public void OnRent() { }

    public void OnRecycle()
    {
        ZResLoader.Instance.ReleaseMaterialInstance(ref mat_);
        ZResLoader.Instance.ReleaseAsset(ref matAsset_);
    }
}
