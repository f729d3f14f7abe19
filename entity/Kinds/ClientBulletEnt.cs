using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A bullet that the client made itself.</summary>
[ZPureComponentStorageType(typeof(ClientBulletEnt__Storage))]
public sealed partial class ClientBulletEnt : ZEntity<ClientBulletEnt>
{
    /// <summary>The body of bullets that have none of their own.</summary>
    const int BULLET_MODEL_ID_ = 3;

    public ClientBulletEnt() => (Buff, Bullet) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntClientBullet;

    public override int WatchCount => 1;

    /// <summary>Stays at its summoner's side.</summary>
    public bool IsFollow { get; private set; }

    public override void Recycle() => ZObjectPool<ClientBulletEnt>.Shared.Recycle(this);

    protected override bool OnPreInit()
    {
        (IsStatic, IsStickGround, IsFollow) = (false, false, false);
        if (BulletTableBase.GetTable(false)!.TryGetValue(BaseId, out var row))
            (ModelId, IsFollow) = (row.ModelID != 0 ? row.ModelID : BULLET_MODEL_ID_, row.IsFollow);
        else
            ZDebug.LogError("[ClientBulletEnt] Can't find bullet cfg = {0}", BaseId);
        return true;
    }

    protected override void OnCreate()
    {
        if (!ZEntityHelper.TrySetLayerBySummon(this))
            Model!.SetAttrGoLayer(ZLayerUtils.LAYER_BULLET);
    }

    protected override void OnRegComponents()
    {
        RegComponent<BulletComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegStateActionComp() => RegComponent<ZStateBulletMoveComp>();

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
