/*
 * Has CheckPlace examine the server's target position of a PlayerEnt whenever it changes; other
 * entities are passed over.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

partial class AttrTargetPosConverter
{
    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity is PlayerEnt player)
            EntityAttrExtensions.CheckPlace(player, player.GetAttrTargetPos(), null, "[MoveAttrWatcherSystem] Player server target pos is Invalid!");
    }
}
