/*
 * Enumerates entities by five component types; choosing collections, streams and disposal are left
 * to the base class, which knows the components only through the aspect type.
 */
using Tiderun;

namespace Orvex.ZGame.Pure;

public sealed class ZPureEntityQuery<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4, TPureComponent5>(IEnumerable<IPureEntityCollection> collections, EventFactory eventFactory)
    : ZPureEntityQueryBase<ZPureAspect<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4, TPureComponent5>>(collections, eventFactory), IPureEntityQuery<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4, TPureComponent5>
    where TPureComponent1 : struct
    where TPureComponent2 : struct
    where TPureComponent3 : struct
    where TPureComponent4 : struct
    where TPureComponent5 : struct
{
    /// <summary>
    /// Each call starts a new walk over the same cached list, so loops over one query can be nested
    /// without sharing a position.
    /// </summary>
    public ZPureAspectEnumerator<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4, TPureComponent5> GetEnumerator() => new(new(EntityCollections));
}
