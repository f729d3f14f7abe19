/*
 * Hands the interaction's config id to the entity on creation and on change alike; zero is
 * skipped, so the last id stays.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <inheritdoc cref="AttrInteractionUuidConverter"/>
partial class AttrInteractionIdConverter
{
    protected override void OnAttrCreate(ZPureEntity entity) => OnAttrChange(entity);

    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity.PureComponents.Get<AttrInteractionIdComponent>().Value is not 0 and var id)
            (entity as ZEntity)?.SetInteractionCfgId(id);
    }
}
