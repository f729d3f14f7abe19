/*
 * Adds to the shared bullet base what a client-made bullet needs: its own entity type, the bullet
 * and movement components, and one attribute watcher, which is the number WatchCount gives.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A bullet that the client made itself.</summary>
[ZPureComponentStorageType(typeof(ClientBulletEnt__Storage))]
public sealed partial class ClientBulletEnt : BulletEntBase<ClientBulletEnt>
{
    public override EEntityType EntType => EEntityType.EntClientBullet;

    public override int WatchCount => 1;

    protected override void OnRegComponents()
    {
        RegComponent<BulletComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
