/*
 * Enumerates entities by two component types at once. The aspect type given to the base class
 * decides which collections match, and the enumerator walks just those.
 */
using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>
/// Both the filter and the enumerator take the type parameters in this order, so keep the lists
/// alike.
/// </summary>
public sealed class ZPureEntityQuery<TPureComponent1, TPureComponent2>(IEnumerable<IPureEntityCollection> collections, EventFactory eventFactory)
    : ZPureEntityQueryBase<ZPureAspect<TPureComponent1, TPureComponent2>>(collections, eventFactory), IPureEntityQuery<TPureComponent1, TPureComponent2>
    where TPureComponent1 : struct
    where TPureComponent2 : struct
{
    public ZPureAspectEnumerator<TPureComponent1, TPureComponent2> GetEnumerator() => new(new(EntityCollections));
}
