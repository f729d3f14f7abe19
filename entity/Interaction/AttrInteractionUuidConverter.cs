using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The end of an interaction leaves the last one in the character's own record.</summary>
partial class AttrInteractionUuidConverter
{
    protected override void OnAttrCreate(ZPureEntity entity) => OnAttrChange(entity);

    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity.PureComponents.Get<AttrInteractionUuidComponent>().Value is not 0 and var uuid)
            (entity as ZEntity)?.SetInteractionUuid(uuid);
    }
}
