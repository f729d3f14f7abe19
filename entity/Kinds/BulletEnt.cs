using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(BulletEnt__Storage))]
public sealed partial class BulletEnt : ZEntity<BulletEnt>
{
    public BulletEnt() => (Buff, Bullet) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntBullet;

    public override int WatchCount => 2;

    /// <summary>Stays at its summoner's side.</summary>
    public bool IsFollow { get; private set; }

    public override void Recycle() => ZObjectPool<BulletEnt>.Shared.Recycle(this);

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
