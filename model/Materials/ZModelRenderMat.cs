/*
 * Ties the material logic of its base class to one scene Renderer: the overrides read and write
 * that renderer through Render, and once it is destroyed they do nothing or give an empty array.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The materials of a renderer in the scene.</summary>
public sealed class ZModelRenderMat : ZModelRenderMatBase
{
    static readonly ZObjectPool<ZModelRenderMat> pool_ = new(static () => new ZModelRenderMat(), 0, 0);

    Renderer? render_;

    /// <summary>Null once it is gone.</summary>
    public Renderer? Render => render_ is { } render && render ? render : null;

    public static ZModelRenderMat Rent(Renderer render)
    {
        var mat = pool_.Rent();
        mat.render_ = render;
        return mat;
    }

    public override void Recycle() => pool_.Recycle(this);

    public override void OnRecycle()
    {
        // The renderer must not show copies that somebody else gets.
        if (originMats_.Length > 0)
            Show(originMats_);
        // Show reaches the renderer through this field, so it is cleared only afterwards; the
        // pooled object then holds no renderer.
        render_ = null;
        base.OnRecycle();
    }

    private protected override Material?[] OriginMaterials => Render?.SharedMaterials ?? [];
    private protected override void SetShadows(ShadowCasting mode) => Render?.Shadows = mode;
    private protected override void SetLayers(uint mask) => Render?.RenderingLayerMask = mask;
    private protected override void Show(Material?[] materials) => Render?.SharedMaterials = materials;
}
