using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame.AttrComponent;

/// <summary>In which states the objects of the scene are for everybody.</summary>
[RegisterService]
public sealed class AttrServerStateObjectComponentFilter(IPureEntityQuery<AttrServerStateObjectComponent> query)
    : MapStructAttrFilter<long, ServerStateObjectInteractionParam, AttrServerStateObjectComponent>(query)
{
    public override EAttrType AttrType => EAttrType.AttrSceneServStateObjData;

    protected override ZDictionary<long, ServerStateObjectInteractionParam> MapOf(ref AttrServerStateObjectComponent component) => component.GetOrCreateDict();

    protected override void onAdd(ZPureEntity entity, long key, ServerStateObjectInteractionParam value) =>
        ServerStateEntityMgr.Instance.UpdateServerStateEntityData(value);

    protected override void onUpdate(ZPureEntity entity, long key, ServerStateObjectInteractionParam value) => onAdd(entity, key, value);

    protected override void onRemove(ZPureEntity entity, long key) => ServerStateEntityMgr.Instance.RemoveServerStateEntityData(key);

    protected override void onClear(ZPureEntity entity)
    {
        base.onClear(entity);
        ServerStateEntityMgr.Instance.ClearAllServerStateEntityData();
    }
}
