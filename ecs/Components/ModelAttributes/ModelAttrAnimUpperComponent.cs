using DAraz.Pool;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>What the upper body shall play. It owns the request, which is made above this layer.</summary>
[NotifyChanged(Order = 1)]
public struct ModelAttrAnimUpperComponent : IDisposable
{
    public IObjPooled? Value;

    public void Dispose()
    {
        Value?.Recycle();
        Value = null;
    }
}
