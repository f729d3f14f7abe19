/*
 * Hands out entities holding one component as aspects, through events or enumeration.
 */
using Tiderun;

namespace Orvex.ZGame.Pure;

public interface IPureEntityQuery<TPureComponent> : IPureEntityQuery
    where TPureComponent : struct
{
    ISubscriber<ZPureAspect<TPureComponent>> OnAdd { get; }

    ISubscriber<ZPureAspect<TPureComponent>> OnRemove { get; }

    /// <summary>
    /// A foreach binds to this method by its shape, without IEnumerable.
    /// </summary>
    ZPureAspectEnumerator<TPureComponent> GetEnumerator();
}
