/*
 * Registers a system that receives a position subscriber and the player query when built.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

[RegisterService]
public sealed class PlayerMoveAttrWatcherSystem : ZSystemBase
{
    public PlayerMoveAttrWatcherSystem(ISubscriber<PureComponentChangedEvent<AttrPosComponent>> pos, IPureEntityQuery<PlayerEntityTag> query) { }
}
