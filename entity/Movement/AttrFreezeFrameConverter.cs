using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>While the value is not 0, the entity's animation stands still.</summary>
partial class AttrFreezeFrameConverter
{
    protected override void OnAttrCreate(ZPureEntity entity) => OnAttrChange(entity);

    protected override void OnAttrChange(ZPureEntity entity) => entity.SetAttrAnimSpeedDirty(false);

    protected override void OnAttrReset(ZPureEntity entity)
    {
        base.OnAttrReset(entity);
        OnAttrChange(entity);
    }
}
