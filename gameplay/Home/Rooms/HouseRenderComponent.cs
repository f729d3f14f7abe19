/*
 * Signs on with HouseRenderMgr while enabled, and the manager then hides or shows it and hands it
 * materials. On enabling it notes the materials its renderers wear, which ResetMat puts back. It
 * holds one loaded material at a time and releases it when another replaces it or on reset.
 */
using DAraz;
using Orvex.Utility;
using VeltEngine;
using ZPhysx.Velt;

namespace Orvex.ZGame.Home;

/// <summary>A wall or a floor of a home, whose material the player chooses.</summary>
public sealed class HouseRenderComponent : VeltBehaviour
{
    [SerializeField] HouseRendererType rendererType_ = HouseRendererType.None;
    [SerializeField] Renderer?[] renderers_ = [];
    [SerializeField] ColliderProxy?[] colliders_ = [];
    /// <summary>
    /// Runs parallel to renderers_: the same index means the same renderer.
    /// </summary>
    Material?[] originMats_ = [];
    ZCancelSource? switchCancelSource_;
    ZModelMaterial? modelMat_;

    Renderer? First => renderers_.Length > 0 && renderers_[0] is { } renderer && renderer ? renderer : null;

    /// <summary>Fills in what the object has.</summary>
    public void Collect()
    {
        // Only the first slot is filled; the others stay as they were set in the scene.
        if (First == null && Scenode.GetComponentInChildren<Renderer>() is { } renderer)
            renderers_ = [renderer, .. renderers_.Skip(1)];
        if ((colliders_.Length == 0 || colliders_[0] is null) && Scenode.GetComponentInChildren<ColliderProxy>() is { } collider)
            colliders_ = [collider, .. colliders_.Skip(1)];
    }

    /// <summary>Walls that turn their backs on the camera would hide the room.</summary>
    public void UpdateVisible(Vector3 cameraPosition)
    {
        // A wall at the origin facing +Z is shown to a camera at Z = 3 (product 3) and hidden from
        // one at Z = -3.
        if (rendererType_ != HouseRendererType.Floor)
            SetVisible(Vector3.Dot(cameraPosition - Transform.Position, Transform.Forward) >= 0);
    }

    public void SetVisible(bool visible)
    {
        foreach (var renderer in renderers_)
            renderer?.Enabled = visible;
        foreach (var collider in colliders_)
            collider?.Enabled = visible;
    }

    public async VeltTask AsyncSwitchMat(HouseRendererType type, string matPath)
    {
        if (string.IsNullOrEmpty(matPath))
            return;
        // Stops a load still under way, so an older choice can't arrive after a newer one.
        ZCancelSource.Return(ref switchCancelSource_);
        switchCancelSource_ = ZCancelSource.Rent();
        try
        {
            if (await ZModelMaterialMgr.Instance.InstanceMatAsync(matPath, switchCancelSource_) is { } mat)
                Wear(mat);
        }
        catch (ZCancelException)
        {
            // Another one was chosen meanwhile, or the room is gone.
            return;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e.Message);
        }
        // Not reached after a cancellation, when the field may already hold the source of a newer
        // load.
        ZCancelSource.Return(ref switchCancelSource_);
    }

    public void ResetMat()
    {
        // Goes first, or a material still loading could be put on after the reset.
        ZCancelSource.Return(ref switchCancelSource_);
        ZModelMaterialMgr.Instance.ReleaseMat(ref modelMat_);
        for (var i = 0; i < originMats_.Length; i++)
            if (originMats_[i] is { } material)
                renderers_[i]?.SharedMaterial = material;
    }

    protected override void OnEnable()
    {
        HouseRenderMgr.Instance.RegisterRenderComponent(this, rendererType_);
        // Must run before the materials are noted, or a renderer found here would have no original
        // to go back to.
        Collect();
        originMats_ = Array.ConvertAll(renderers_, renderer => renderer?.SharedMaterial);
        if (First == null)
            ZDebug.LogError("找不到家园内景装修{0}对应的Renderer, 请检查场景脚本引用", rendererType_);
    }

    protected override void OnDisable()
    {
        HouseRenderMgr.Instance.UnregisterRenderComponent(this, rendererType_);
        // Puts the originals back, so the next OnEnable doesn't note a chosen material as one of
        // them.
        ResetMat();
    }

    void Wear(ZModelMaterial mat)
    {
        // The old material is released here, and the new one belongs to this component from now
        // on.
        ZModelMaterialMgr.Instance.ReleaseMat(ref modelMat_);
        modelMat_ = mat;
        foreach (var renderer in renderers_)
            renderer?.SharedMaterial = mat.Mat;
        mat.Mat.SetPassEnabled(ZShaderParam.HOME_OUTLINE, false);
    }
}
