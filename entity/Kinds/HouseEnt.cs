/*
 * Represents a community house with little of its own: the movement component, one watcher for the
 * scene dimension, which is what WatchCount counts, and a pool for reuse.
 */
using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A house of the community.</summary>
[ZPureComponentStorageType(typeof(HouseEnt__Storage))]
public sealed partial class HouseEnt : ZEntity<HouseEnt>
{
    public override EEntityType EntType => EEntityType.EntCommunityHouse;

    public override int WatchCount => 1;

    public override void Recycle() => ZObjectPool<HouseEnt>.Shared.Recycle(this);

    protected override void OnRegComponents() => RegComponent<MoveModuleComp>();

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
