/*
 * Has CheckPlace examine the server position of a PlayerEnt whenever it changes; other entities
 * are passed over.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

partial class AttrPosConverter
{
    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity is PlayerEnt player)
            EntityAttrExtensions.CheckPlace(player, player.GetAttrPos(), null, "[MoveAttrWatcherSystem] Player server pos is Invalid!");
    }
}
