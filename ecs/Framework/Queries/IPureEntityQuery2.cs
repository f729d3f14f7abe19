/*
 * Does the same for entities holding both components, with one aspect giving access to the pair.
 * Swapped type arguments name a different interface type.
 */
using Tiderun;

namespace Orvex.ZGame.Pure;

public interface IPureEntityQuery<TPureComponent1, TPureComponent2> : IPureEntityQuery
    where TPureComponent1 : struct
    where TPureComponent2 : struct
{
    ISubscriber<ZPureAspect<TPureComponent1, TPureComponent2>> OnAdd { get; }

    ISubscriber<ZPureAspect<TPureComponent1, TPureComponent2>> OnRemove { get; }

    ZPureAspectEnumerator<TPureComponent1, TPureComponent2> GetEnumerator();
}
