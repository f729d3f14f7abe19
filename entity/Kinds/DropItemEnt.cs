using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Loot on the ground.</summary>
[ZPureComponentStorageType(typeof(DropItemEnt__Storage))]
public sealed partial class DropItemEnt : ZEntity<DropItemEnt>
{
    public override EEntityType EntType => EEntityType.EntDrop;

    public override int WatchCount => 1;

    public override void Recycle() => ZObjectPool<DropItemEnt>.Shared.Recycle(this);

    protected override void OnRegComponents()
    {
        RegComponent<ItemMoveComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
