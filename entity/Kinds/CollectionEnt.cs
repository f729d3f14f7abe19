using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Something to be gathered.</summary>
[ZPureComponentStorageType(typeof(CollectionEnt__Storage))]
public sealed partial class CollectionEnt : ZEntity<CollectionEnt>
{
    public CollectionEnt() => (Skill, Buff, Bullet) = (new(this, EShowLoadType.EBeAttack), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EBeAttack));

    public override EEntityType EntType => EEntityType.EntCollection;

    public override int WatchCount => 3;

    public override CtrlCompBase? CtrlCompBase => GetComponent<EntityCtrlComp>();

    public override void Recycle() => ZObjectPool<CollectionEnt>.Shared.Recycle(this);

    protected override void OnRegComponents()
    {
        RegComponent<EntityCtrlComp>();
        RegComponent<ClientBuffComp>();
        RegComponent<ObjComp>();
        RegComponent<HurtComp>();
        RegComponent<BuffComp>();
        RegComponent<MoveModuleComp>();
        RegComponent<AIComp>();
    }

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<SceneDimensionAttrWatcher>();
        RegAttrWatcher<HpAttrWatcher>();
        RegAttrWatcher<BattleAttrWatcher>();
    }
}
