/*
 * Binds the object states that hold for this player to the shared ObjectStatesFilter. The base
 * class works through the overrides, which update one entry, remove one by uuid or clear all in
 * the person data of Objects.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>In which states the objects of the scene are for this player.</summary>
[RegisterService]
public sealed class AttrPersonalStateObjectComponentFilter(IPureEntityQuery<AttrPersonalStateObjectComponent> query)
    : ObjectStatesFilter<AttrPersonalStateObjectComponent>(query)
{
    public override EAttrType AttrType => EAttrType.AttrPersonalObjData;

    protected override void Update(ServerStateObjectInteractionParam state) => Objects.UpdatePersonEntityData(state);

    protected override void Remove(long uuid) => Objects.RemovePersonEntityData(uuid);

    protected override void Clear() => Objects.ClearAllPersonEntityData();
}
