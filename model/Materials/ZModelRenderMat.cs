using DAraz.Pool;
using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The materials of a renderer in the scene.</summary>
public sealed class ZModelRenderMat : ZModelRenderMatBase
{
    const uint MovesBit = 1u << 31;

    static readonly ZObjectPool<ZModelRenderMat> pool_ = new(static () => new ZModelRenderMat(), 0, 0);

    public Renderer? Render { get; private set; }

    public static ZModelRenderMat Rent(Renderer render)
    {
        var mat = pool_.Rent();
        mat.Render = render;
        return mat;
    }

    public override void Recycle() => pool_.Recycle(this);

    public override void OnRecycle()
    {
        // The renderer must not show copies that somebody else gets.
        if (IsThere && originMats_.Length > 0)
            Render!.SharedMaterials = originMats_;
        Render = null;
        base.OnRecycle();
    }

    public override void EnsureShadowCastingMode(EShadowType currentLevel)
    {
        // Into the map of the characters, or else into that of the land.
        var casts = currentLevel == EShadowType.ECustomShadowMap;
        var hasOwnMap = ShadowCharacterPass.IsRuntimeActive;
        if (IsThere)
            Render!.Shadows = casts && !hasOwnMap ? ShadowCasting.On : ShadowCasting.Off;
        SetShadowCaster(casts && !hasOwnMap);
        SetCustomShadowCaster(casts && hasOwnMap);
    }

    public override void SetRenderLayerMask(uint layerMask)
    {
        if (IsThere)
            Render!.RenderingLayerMask = layerMask != 0 && ZModelScenode?.GetSkinnedMotionVectors() == true ? layerMask | MovesBit : layerMask;
    }

    private protected override Material?[] OriginMaterials => IsThere ? Render!.SharedMaterials : [];

    private protected override void processMat()
    {
        if (!IsThere || originMats_.Length == 0)
            return;
        var shown = new Material?[originMats_.Length];
        for (var i = 0; i < shown.Length; i++)
            shown[i] = (changedModelMats_[i] ?? originModelMats_[i])?.Mat;
        Render!.SharedMaterials = renderSharedMaterials_ = shown;
    }

    bool IsThere => Render is { } render && render;
}
