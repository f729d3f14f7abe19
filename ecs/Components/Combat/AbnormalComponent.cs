using DAraz.Pool.Collections;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AbnormalComponent : IDisposable
{
    public int AbnormalABuffUuid;
    public int AbnormalBBuffUuid;
    public int AbnormalCBuffUuid;
    public ZList<int>? AbnormalDBuffUuid;
    public ZList<int>? AbnormalEBuffUuid;

    public void Dispose()
    {
        ZList<int>.Return(ref AbnormalDBuffUuid);
        ZList<int>.Return(ref AbnormalEBuffUuid);
    }
}
