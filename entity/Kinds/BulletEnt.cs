/*
 * Sets up the bullet kind that the server knows of: its components and its two attribute watchers,
 * a number that WatchCount repeats. Model, layer and pooling come from BulletEntBase. On death the
 * show is left to BulletComp.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A bullet that the server knows of.</summary>
[ZPureComponentStorageType(typeof(BulletEnt__Storage))]
public sealed partial class BulletEnt : BulletEntBase<BulletEnt>
{
    public override EEntityType EntType => EEntityType.EntBullet;

    public override int WatchCount => 2;

    protected override void OnDead() => GetComponent<BulletComp>()?.PlayDeadShow();

    protected override void OnRegComponents()
    {
        RegComponent<BuffComp>();
        RegComponent<TempAttrComp>();
        RegComponent<BulletComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<BulletAttrWatcher>();
        RegAttrWatcher<SceneDimensionAttrWatcher>();
    }
}
