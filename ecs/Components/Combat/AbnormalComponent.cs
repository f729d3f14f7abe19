/*
 * Returns the two pooled lists of buff uuids when the component is disposed.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public partial struct AbnormalComponent : IDisposable
{
    public void Dispose()
    {
        ZList<int>.Return(ref AbnormalDBuffUuid);
        ZList<int>.Return(ref AbnormalEBuffUuid);
    }
}
