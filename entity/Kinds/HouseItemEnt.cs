/*
 * Sets up furniture placed in a home as a static entity that does not stick to the ground. The
 * rest is registration: four components and one watcher, the number that WatchCount gives.
 */
using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame.Home;

/// <summary>A piece of furniture in a home.</summary>
[ZPureComponentStorageType(typeof(HouseItemEnt__Storage))]
public sealed partial class HouseItemEnt : ZEntity<HouseItemEnt>
{
    public HouseItemEnt() => (Buff, Anim) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntHouseItem;

    public override int WatchCount => 1;

    public override void Recycle() => ZObjectPool<HouseItemEnt>.Shared.Recycle(this);

    protected override bool OnPreInit()
    {
        // The base must succeed first. Setting the flags after it makes these values stand,
        // whatever the base put there.
        if (!base.OnPreInit())
            return false;
        (IsStatic, IsStickGround) = (true, false);
        return true;
    }

    protected override void OnRegComponents()
    {
        RegComponent<ClientBuffComp>();
        RegComponent<ObjComp>();
        RegComponent<MaterialComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
