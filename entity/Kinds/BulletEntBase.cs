/*
 * Holds what bullet entities share: pooling by their own class, setup from the bullet table and
 * the choice of layer. OnPreInit picks the model and OnCreate then places it on a layer.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <typeparam name="T">the entity class itself</typeparam>
public abstract class BulletEntBase<T> : ZEntity<T> where T : BulletEntBase<T>, new()
{
    /// <summary>The body of bullets that have none of their own.</summary>
    const int BULLET_MODEL_ID_ = 3;

    protected BulletEntBase() => (Buff, Bullet) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    /// <summary>Stays at its summoner's side.</summary>
    public bool IsFollow { get; private set; }

    public sealed override void Recycle() => ZObjectPool<T>.Shared.Recycle((T)this);

    /// <summary>
    /// Instances come back from a pool, so the flags are reset before the row is read. A row with
    /// ModelID 0 gets model 3; a missing row is only logged, and the bullet is still created.
    /// </summary>
    protected sealed override bool OnPreInit()
    {
        (IsStatic, IsStickGround, IsFollow) = (false, false, false);
        if (BulletTableBase.Rows.TryGetValue(BaseId, out var row))
            (ModelId, IsFollow) = (row.ModelID != 0 ? row.ModelID : BULLET_MODEL_ID_, row.IsFollow);
        else
            ZDebug.LogError("[{0}] Can't find bullet cfg = {1}", typeof(T).Name, BaseId);
        return true;
    }

    protected sealed override void OnCreate()
    {
        // The bullet layer is used only when no layer could be taken from the summoner.
        if (!ZEntityHelper.TrySetLayerBySummon(this))
            Model!.SetAttrGoLayer(ZLayerUtils.LAYER_BULLET);
    }

    protected sealed override void OnRegStateActionComp() => RegComponent<ZStateBulletMoveComp>();
}
