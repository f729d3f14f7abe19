using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>In which states the objects of the scene are for this player.</summary>
[RegisterService]
public sealed class AttrPersonalStateObjectComponentFilter(IPureEntityQuery<AttrPersonalStateObjectComponent> query)
    : MapStructAttrFilter<long, ServerStateObjectInteractionParam, AttrPersonalStateObjectComponent>(query)
{
    public override EAttrType AttrType => EAttrType.AttrPersonalObjData;

    protected override ZDictionary<long, ServerStateObjectInteractionParam> MapOf(ref AttrPersonalStateObjectComponent component) => component.GetOrCreateDict();

    protected override void onAdd(ZPureEntity entity, long key, ServerStateObjectInteractionParam value) =>
        ServerStateEntityMgr.Instance.UpdatePersonEntityData(value);

    protected override void onUpdate(ZPureEntity entity, long key, ServerStateObjectInteractionParam value) => onAdd(entity, key, value);

    protected override void onRemove(ZPureEntity entity, long key) => ServerStateEntityMgr.Instance.RemovePersonEntityData(key);

    protected override void onClear(ZPureEntity entity)
    {
        base.onClear(entity);
        ServerStateEntityMgr.Instance.ClearAllPersonEntityData();
    }
}
