using DAraz.Pool;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>What shall be played on top of all else. It owns the request, which is made above this layer.</summary>
[NotifyChanged]
public struct ModelAttrAnimAdditiveComponent : IDisposable
{
    public IObjPooled? Value;

    public void Dispose()
    {
        Value?.Recycle();
        Value = null;
    }
}
