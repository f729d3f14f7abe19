using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A bullet that the server knows of.</summary>
[ZPureComponentStorageType(typeof(BulletEnt__Storage))]
public sealed partial class BulletEnt : ZEntity<BulletEnt>
{
    /// <summary>The body of bullets that have none of their own.</summary>
    const int BULLET_MODEL_ID_ = 3;

    public BulletEnt() => (Buff, Bullet) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntBullet;

    public override int WatchCount => 2;

    /// <summary>Stays at its summoner's side.</summary>
    public bool IsFollow { get; private set; }

    public override void Recycle() => ZObjectPool<BulletEnt>.Shared.Recycle(this);

    protected override bool OnPreInit()
    {
        (IsStatic, IsStickGround, IsFollow) = (false, false, false);
        if (BulletTableBase.GetTable(false)!.TryGetValue(BaseId, out var row))
            (ModelId, IsFollow) = (row.ModelID != 0 ? row.ModelID : BULLET_MODEL_ID_, row.IsFollow);
        else
            ZDebug.LogError("[BulletEnt] Can't find bullet cfg = {0}", BaseId);
        return true;
    }

    protected override void OnCreate()
    {
        if (!ZEntityHelper.TrySetLayerBySummon(this))
            Model!.SetAttrGoLayer(ZLayerUtils.LAYER_BULLET);
    }

    protected override void OnDead() => GetComponent<BulletComp>()?.PlayDeadShow();

    protected override void OnRegComponents()
    {
        RegComponent<BuffComp>();
        RegComponent<TempAttrComp>();
        RegComponent<BulletComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegStateActionComp() => RegComponent<ZStateBulletMoveComp>();

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<BulletAttrWatcher>();
        RegAttrWatcher<SceneDimensionAttrWatcher>();
    }
}
