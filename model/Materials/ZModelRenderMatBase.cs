using DAraz.Pool;
using Halvor.Rendering;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// The materials of one renderer of a model. The renderer shows copies that belong to it alone; all that changes the look of a
/// single model is written here.
/// </summary>
public abstract partial class ZModelRenderMatBase : IObjPooled
{
    protected const int MAX_MAT_NUM_ = 5;
    const uint MovesBit = 1u << 31;

    private protected Material?[] originMats_ = [];
    private protected readonly ZModelMaterial?[] originModelMats_ = new ZModelMaterial?[MAX_MAT_NUM_], changedModelMats_ = new ZModelMaterial?[MAX_MAT_NUM_];
    private protected Material?[] renderSharedMaterials_ = [];
    EModelLod thisRenderLod_;

    public Material?[] RenderSharedMaterials => renderSharedMaterials_;
    public Material? RenderSharedMaterial => renderSharedMaterials_.Length > 0 ? renderSharedMaterials_[0] : null;
    public EModelRenderPart ModelRenderPart { get; private set; }

    /// <summary>The bit of its part, see <see cref="EModelRenderMask"/>.</summary>
    public uint ModelRenderMask => 1u << (int)ModelRenderPart;
    public ZModelScenodeBase? ZModelScenode { get; private set; }

    public EModelLod RenderLod
    {
        get => thisRenderLod_;
        set
        {
            if (value == thisRenderLod_)
                return;
            thisRenderLod_ = value;
            UpdateRenderMatPass();
        }
    }

    /// <summary>Takes over the renderer of a body. One without materials, or with more than five, is left alone.</summary>
    public void Init(ZModelScenodeBase modelScenodeBase, EModelRenderPart part, EModelLod lod)
    {
        (ZModelScenode, ModelRenderPart, thisRenderLod_) = (modelScenodeBase, part, lod);
        var shared = OriginMaterials;
        if (shared.Length is 0 or > MAX_MAT_NUM_)
            return;
        originMats_ = shared;
        for (var i = 0; i < shared.Length; i++)
            if (shared[i] is { } material && material)
                originModelMats_[i] = ZModelMaterialMgr.Instance.InstanceMat(material);
        originMatCapTexture_ = [.. shared.Select(material => material is { } m && m ? m.GetTexture(ZShaderParam.MatCap) as Texture2D : null)];
        processMat();
    }

    public void EnsureShadowCastingMode(EShadowType currentLevel)
    {
        // Into the map of the characters, or else into that of the land.
        var casts = currentLevel == EShadowType.ECustomShadowMap;
        var hasOwnMap = ShadowCharacterPass.IsRuntimeActive;
        SetShadows(casts && !hasOwnMap ? ShadowCasting.On : ShadowCasting.Off);
        SetShadowCaster(casts && !hasOwnMap);
        SetCustomShadowCaster(casts && hasOwnMap);
    }

    /// <summary>0 hides the renderer from all cameras.</summary>
    public void SetRenderLayerMask(uint layerMask) => SetLayers(layerMask != 0 && ZModelScenode?.GetSkinnedMotionVectors() == true ? layerMask | MovesBit : layerMask);

    public abstract void Recycle();

    public void OnRent() { }

    public virtual void OnRecycle()
    {
        clearChangedMats();
        EndTextureSwitches();
        Release(originModelMats_);
        (originMats_, renderSharedMaterials_, originMatCapTexture_) = ([], [], []);
        (curRenderStateExcute_, curRenderPassClose_, curRenderKeyword_, isHalfFaded, isHalfDissolved) = (0, 0, 0, false, false);
        brightened = 0;
        (ModelRenderPart, ZModelScenode) = (EModelRenderPart.Unknown, null);
    }

    private protected abstract Material?[] OriginMaterials { get; }
    private protected abstract void SetShadows(ShadowCasting mode);
    private protected abstract void SetLayers(uint mask);
    private protected abstract void Show(Material?[] materials);

    /// <summary>Shows the copies, switched ones before those of the renderer's own materials.</summary>
    void processMat()
    {
        if (originMats_.Length == 0)
            return;
        renderSharedMaterials_ = new Material?[originMats_.Length];
        for (var i = 0; i < renderSharedMaterials_.Length; i++)
            renderSharedMaterials_[i] = (changedModelMats_[i] ?? originModelMats_[i])?.Mat;
        Show(renderSharedMaterials_);
    }

    private protected Materials Mats => new(renderSharedMaterials_);

    /// <summary>Those of a list that exist.</summary>
    private protected ref struct Materials(Material?[] all)
    {
        int next = -1;

        public readonly Material Current => all[next]!;

        public readonly Materials GetEnumerator() => this;

        public bool MoveNext()
        {
            while (++next < all.Length)
                if (all[next] is { } material && material)
                    return true;
            return false;
        }
    }
}
