/*
 * Sets up a zone as a static entity that does not stick to the ground, and reads its kind from the
 * bits of the row's DataType.
 */
using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZoneEnt__Storage))]
public sealed partial class ZoneEnt : ZEntity<ZoneEnt>
{
    const int AirWall = 2;

    public override EEntityType EntType => EEntityType.EntZone;

    public override int WatchCount => 1;

    /// <summary>A bit set; all bits for a zone without configuration.</summary>
    public int ZoneType => Row?.DataType ?? -1;

    /// <summary>
    /// A DataType of 3 contains bit 2 and is an air wall; 5 does not. A zone without a row has -1,
    /// so it counts as an air wall too.
    /// </summary>
    public bool IsAirWall => (ZoneType & AirWall) != 0;

    public override void Recycle() => ZObjectPool<ZoneEnt>.Shared.Recycle(this);

    protected override bool OnPreInit()
    {
        if (!base.OnPreInit())
            return false;
        (IsStatic, IsStickGround) = (true, false);
        return true;
    }

    protected override void OnRegComponents()
    {
        RegComponent<ObjComp>();
        RegComponent<ZoneComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
