/*
 * Binds the object states that hold for everybody to the shared ObjectStatesFilter. It differs
 * from the personal filter in its component, its attribute type and its store: the overrides
 * change the server-state data of Objects.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame.AttrComponent;

/// <summary>In which states the objects of the scene are for everybody.</summary>
[RegisterService]
public sealed class AttrServerStateObjectComponentFilter(IPureEntityQuery<AttrServerStateObjectComponent> query)
    : ObjectStatesFilter<AttrServerStateObjectComponent>(query)
{
    public override EAttrType AttrType => EAttrType.AttrSceneServStateObjData;

    protected override void Update(ServerStateObjectInteractionParam state) => Objects.UpdateServerStateEntityData(state);

    protected override void Remove(long uuid) => Objects.RemoveServerStateEntityData(uuid);

    protected override void Clear() => Objects.ClearAllServerStateEntityData();
}
