/*
 * Turns changes in a house's map of structures into CommunityStructureUpdateMessage. The base
 * class works on the dictionary that MapOf gives it, and the three hooks here each publish one
 * message with the matching operation type and the structure's key.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What stands in a house.</summary>
[RegisterService]
public sealed class AttrCommunityDataMapFilter(
    IPureEntityQuery<AttrCommunityDataMapComponent> query, IPublisher<CommunityStructureUpdateMessage> communityStructureUpdatePublisher)
    : MapStructAttrFilter<long, Structure, AttrCommunityDataMapComponent>(query)
{
    public override EAttrType AttrType => EAttrType.AttrCommunityDataMap;

    protected override ZDictionary<long, Structure> MapOf(ref AttrCommunityDataMapComponent component) => component.GetDict();

    /// <summary>
    /// The house in the message is null if the entity is not a HouseEnt.
    /// </summary>
    protected override void onAdd(ZPureEntity entity, long key, Structure value) =>
        communityStructureUpdatePublisher.Publish(new(StructureOpType.StructureOpTypeAdd, key, value, entity as HouseEnt));

    protected override void onUpdate(ZPureEntity entity, long key, Structure value) =>
        communityStructureUpdatePublisher.Publish(new(StructureOpType.StructureOpTypeUpdate, key, value, entity as HouseEnt));

    /// <summary>
    /// A removal carries the key alone, so receivers must find the structure and its house by that.
    /// </summary>
    protected override void onRemove(ZPureEntity entity, long key) =>
        communityStructureUpdatePublisher.Publish(new(StructureOpType.StructureOpTypeDelete, key, null, null));
}
