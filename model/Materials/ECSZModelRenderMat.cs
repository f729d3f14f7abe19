/*
 * Connects the shared renderer logic to a crowd-drawn piece by forwarding the base class's hooks
 * for shadows, layers and materials to its ECSZModelScenode. Instances come from a pool through
 * Rent and go back through Recycle.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The materials of a piece that is drawn with the crowd.</summary>
public sealed class ECSZModelRenderMat : ZModelRenderMatBase
{
    static readonly ZObjectPool<ECSZModelRenderMat> pool_ = new(static () => new ECSZModelRenderMat(), 0, 0);

    /// <summary>
    /// Null for a missing scenode or one of another kind; the hooks below then do nothing and
    /// OriginMaterials is empty.
    /// </summary>
    ECSZModelScenode? Body => ZModelScenode as ECSZModelScenode;

    public static ECSZModelRenderMat Rent() => pool_.Rent();

    public override void Recycle() => pool_.Recycle(this);

    private protected override Material?[] OriginMaterials => Body?.GetSharedMaterials() ?? [];
    private protected override void SetShadows(ShadowCasting mode) => Body?.SetShadowCastingMode(mode);
    private protected override void SetLayers(uint mask) => Body?.SetRenderLayerMask(mask);
    private protected override void Show(Material?[] materials) => Body?.ShowMaterials(materials);
}
