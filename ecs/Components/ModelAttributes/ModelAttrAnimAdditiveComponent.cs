using DAraz.Pool;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public partial struct ModelAttrAnimAdditiveComponent : IDisposable
{
    public void Dispose()
    {
        Value?.Recycle();
        Value = null;
    }
}
