/*
 * Serves entities that hold four components, each handed out as a single aspect whose type
 * arguments keep the order of the query's.
 */
using Tiderun;

namespace Orvex.ZGame.Pure;

public interface IPureEntityQuery<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4> : IPureEntityQuery
    where TPureComponent1 : struct
    where TPureComponent2 : struct
    where TPureComponent3 : struct
    where TPureComponent4 : struct
{
    ISubscriber<ZPureAspect<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4>> OnAdd { get; }

    ISubscriber<ZPureAspect<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4>> OnRemove { get; }

    /// <summary>
    /// The aspect type repeats all four arguments, so a reordered query needs its subscribers and
    /// loops changed too.
    /// </summary>
    ZPureAspectEnumerator<TPureComponent1, TPureComponent2, TPureComponent3, TPureComponent4> GetEnumerator();
}
