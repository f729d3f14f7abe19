/*
 * Passes the scene area on to the entity and then to the mini map, on creation as on change, for
 * entities that are a ZEntity.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

partial class AttrSceneAreaConverter
{
    protected override void OnAttrCreate(ZPureEntity entity) => OnAttrChange(entity);

    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity is not ZEntity { } changed)
            return;
        var area = entity.PureComponents.Get<AttrSceneAreaComponent>().Value;
        changed.SetSceneAreaId(area);
        MiniMapManager.Instance.OnAttrSceneAreaChange(changed, area);
    }
}
