/*
 * Passes the stored scene area id on to the ZEntity.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

partial class AttrSceneAreaConverter
{
    /// <summary>
    /// Values that came before the entity was alive skipped OnAttrChange, so they are passed on
    /// here.
    /// </summary>
    protected override void OnAttrCreate(ZPureEntity entity) => OnAttrChange(entity);

    protected override void OnAttrChange(ZPureEntity entity) =>
        (entity as ZEntity)?.SetSceneAreaId(entity.PureComponents.Get<AttrSceneAreaComponent>().Value);
}
