using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ToyEnt__Storage))]
public sealed partial class ToyEnt : ZEntity<ToyEnt>
{
    public ToyEnt() => Buff = new(this, EShowLoadType.EAll);

    public override EEntityType EntType => EEntityType.EntToy;

    public override int WatchCount => 1;

    public override CtrlCompBase? CtrlCompBase => GetComponent<EntityCtrlComp>();

    public override void Recycle() => ZObjectPool<ToyEnt>.Shared.Recycle(this);

    protected override void OnRegComponents()
    {
        RegComponent<EntityCtrlComp>();
        RegComponent<ClientBuffComp>();
        RegComponent<BuffComp>();
        RegComponent<ObjComp>();
        RegComponent<MaterialComp>();
        RegComponent<InsightComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
