/*
 * Routes attribute records to the filters that write them into components. The constructor builds
 * a byte table from attribute index to place in the filter array, and a dictionary for maps. Next
 * and NextMap find the filter, then the host's entity, and return false once the record is handed
 * over, or true if either is missing. OnInitialize installs the object in ZAttrCollection.Filter.
 */
using DAraz;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Knows which attributes belong into components, and who puts them there. Nearly all others cost one look into a table.</summary>
[RegisterService]
public sealed class ZAttrCollectionFilter : ZSystemBase, IAttrCollectionFilter
{
    // By attribute: the place of its filter, 0 for none.
    readonly byte[] places;
    readonly IAttrFilter[] filters;
    readonly Dictionary<uint, IMapAttrFilter> mapFilters;

    public ZAttrCollectionFilter(IEnumerable<IAttrFilter> filters, IEnumerable<IAttrFilterProvider> filterProviders, IEnumerable<IMapAttrFilter> mapAttrFilters)
    {
        // Place 0 holds a null filler, so real filters start at 1 and 0 in the table can mean
        // none.
        this.filters = [null!, .. filterProviders.SelectMany(provider => provider.AttrFilters), .. filters];
        // The table ends at the highest attribute index in use: filters for 3 and 10 give 11
        // bytes. Without filters it is empty.
        places = new byte[this.filters.Skip(1).Select(filter => ZAttrCreator.ToIndex(filter.AttrType) + 1).DefaultIfEmpty().Max()];
        for (var place = 1; place < this.filters.Length; place++)
        {
            var type = this.filters[place].AttrType;
            if (places[ZAttrCreator.ToIndex(type)] != 0)
                throw new InvalidOperationException($"Two filters take the attribute {type}.");
            // A place above 255 throws here instead of wrapping round to another filter's place.
            places[ZAttrCreator.ToIndex(type)] = checked((byte)place);
        }
        // Two map filters for the same attribute make this throw.
        mapFilters = mapAttrFilters.ToDictionary(filter => ZAttrCreator.ToIndex(filter.AttrType));
    }

    public bool Next(IAttrHost host, Attr attr)
    {
        var attrIndex = (uint)attr.Id;
        // As uint a negative id becomes very large, -1 being 4294967295, so one comparison covers
        // both ends of the table.
        if (attrIndex >= (uint)places.Length || places[attrIndex] == 0)
            return true;
        if (EntityOf(host, attr.Id) is not { } entity)
            return true;
        // The record counts as taken even if the filter drops it because the entity lacks the
        // component.
        filters[places[attrIndex]].ParseProto(entity, attr);
        return false;
    }

    public bool NextMap(IAttrHost host, MapAttr attr)
    {
        if (!mapFilters.TryGetValue((uint)attr.Id, out var filter) || EntityOf(host, attr.Id) is not { } entity)
            return true;
        filter.ParseProto(entity, attr);
        return false;
    }

    protected override void OnInitialize() => ZAttrCollection.Filter = this;

    protected override void OnDispose()
    {
        // Another instance may have been installed since, and it must stay.
        if (ZAttrCollection.Filter == this)
            ZAttrCollection.Filter = null;
    }

    /// <summary>
    /// Called only after a filter was found, so a host without an entity is logged just for
    /// attributes that need one.
    /// </summary>
    static ZPureEntity? EntityOf(IAttrHost host, int id)
    {
        var entity = host.AsPureEntity();
        if (entity == null)
            ZDebug.LogError("entity is null, hostType={0}, attrType={1}", host.GetType().Name, (EAttrType)id);
        return entity;
    }
}
