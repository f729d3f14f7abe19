using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

// The player may lose the right on the way.
partial class AttrCanPathFindingConverter
{
    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity is PlayerEnt player && !player.IsCanPathFinding())
            ZPathFindingMgr.Stop();
    }
}
