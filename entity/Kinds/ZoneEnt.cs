using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZoneEnt__Storage))]
public sealed partial class ZoneEnt : ZEntity<ZoneEnt>
{
    public override EEntityType EntType => EEntityType.EntZone;

    public override int WatchCount => 1;

    public override void Recycle() => ZObjectPool<ZoneEnt>.Shared.Recycle(this);

    protected override void OnRegComponents()
    {
        RegComponent<ObjComp>();
        RegComponent<ZoneComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
