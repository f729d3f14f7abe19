/*
 * Enumerates the entities that have one component type, as typed aspects; the base class picks the
 * collections and supplies the streams of joining and leaving entities.
 */
using Tiderun;

namespace Orvex.ZGame.Pure;

public sealed class ZPureEntityQuery<TPureComponent>(IEnumerable<IPureEntityCollection> collections, EventFactory eventFactory)
    : ZPureEntityQueryBase<ZPureAspect<TPureComponent>>(collections, eventFactory), IPureEntityQuery<TPureComponent>
    where TPureComponent : struct
{
    public ZPureAspectEnumerator<TPureComponent> GetEnumerator() => new(new(EntityCollections));
}
