using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A bullet that the client made itself.</summary>
[ZPureComponentStorageType(typeof(ClientBulletEnt__Storage))]
public sealed partial class ClientBulletEnt : ZEntity<ClientBulletEnt>
{
    public ClientBulletEnt() => (Buff, Bullet) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntClientBullet;

    public override int WatchCount => 1;

    /// <summary>Stays at its summoner's side.</summary>
    public bool IsFollow { get; private set; }

    public override void Recycle() => ZObjectPool<ClientBulletEnt>.Shared.Recycle(this);

    protected override void OnRegComponents()
    {
        RegComponent<BulletComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegStateActionComp() => RegComponent<ZStateBulletMoveComp>();

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
