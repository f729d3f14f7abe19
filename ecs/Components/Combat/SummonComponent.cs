/*
 * Returns the pooled dictionary of summoned uuids when the component is disposed.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public partial struct SummonComponent : IDisposable
{
    public void Dispose() => ZDictionary<long, bool>.Return(ref SummonedUuids);
}
