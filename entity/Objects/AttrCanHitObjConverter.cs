/*
 * Enters a scene object among the manager's hittable objects or takes it out, as its attribute
 * says. Creation is treated like a change, so both run the same test.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

// What can be hit is a target beside the monsters.
partial class AttrCanHitObjConverter
{
    protected override void OnAttrCreate(ZPureEntity entity) => OnAttrChange(entity);

    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity is not ZEntity sceneObject)
            return;
        if (sceneObject.GetSceneObjCanHitObj())
            ZEntityMgr.Instance.AddCanHitSceneObject(sceneObject);
        else
            ZEntityMgr.Instance.RemoveCanHitSceneObject(sceneObject);
    }
}
