/*
 * Enumerates entities by four component types, over the collections whose archetype the four-part
 * aspect accepts.
 */
using Tiderun;

namespace Orvex.ZGame.Pure;

public sealed class ZPureEntityQuery<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4>(IEnumerable<IPureEntityCollection> collections, EventFactory eventFactory)
    : ZPureEntityQueryBase<ZPureAspect<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4>>(collections, eventFactory), IPureEntityQuery<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4>
    where TPureComponent1 : struct
    where TPureComponent2 : struct
    where TPureComponent3 : struct
    where TPureComponent4 : struct
{
    /// <summary>
    /// The first use of EntityCollections fixes the list for the life of the query: a collection
    /// that joins the source afterwards is not walked.
    /// </summary>
    public ZPureAspectEnumerator<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4> GetEnumerator() => new(new(EntityCollections));
}
