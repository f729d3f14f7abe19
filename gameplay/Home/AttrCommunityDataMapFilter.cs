/*
 * Turns changes in a house's map of structures into messages, each for a single structure. A parse
 * that clears the map first notes the old keys, lets the base class read the new data, then
 * publishes a deletion for each noted key that is missing. The noted keys live in a set shared by
 * parsing and clearing, and it is emptied when a parse ends.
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
    readonly HashSet<long> before_ = [];

    public override EAttrType AttrType => EAttrType.AttrCommunityDataMap;

    /// <summary>What a new map lacks is gone.</summary>
    public override void ParseProto(ZPureEntity entity, MapAttr attr)
    {
        // Must come before the base parse, which may leave nothing of the old keys. With 1, 2 and
        // 3 held and a new map of 2 and 4, only 1 is reported as deleted.
        if (attr.IsClear)
            Remember(entity);
        base.ParseProto(entity, attr);
        var map = entity.PureComponents.Get<AttrCommunityDataMapComponent>().Structures;
        foreach (var uuid in before_)
            if (map?.ContainsKey(uuid) != true)
                onRemove(entity, uuid);
        before_.Clear();
    }

    protected override ZDictionary<long, Structure> MapOf(ref AttrCommunityDataMapComponent component) => component.GetDict();

    protected override void onClear(ZPureEntity entity)
    {
        Remember(entity);
        base.onClear(entity);
    }

    protected override void onAdd(ZPureEntity entity, long key, Structure value) =>
        communityStructureUpdatePublisher.Publish(new(StructureOpType.StructureOpTypeAdd, key, value, entity as HouseEnt));

    protected override void onUpdate(ZPureEntity entity, long key, Structure value) =>
        communityStructureUpdatePublisher.Publish(new(StructureOpType.StructureOpTypeUpdate, key, value, entity as HouseEnt));

    /// <summary>
    /// Only the key is sent, so listeners must find what they need by it.
    /// </summary>
    protected override void onRemove(ZPureEntity entity, long key) =>
        communityStructureUpdatePublisher.Publish(new(StructureOpType.StructureOpTypeDelete, key, null, null));

    void Remember(ZPureEntity entity)
    {
        if (entity.PureComponents.Get<AttrCommunityDataMapComponent>().Structures is { } map)
            before_.UnionWith(map.Keys);
    }
}
