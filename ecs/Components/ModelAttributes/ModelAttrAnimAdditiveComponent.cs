/*
 * Recycles the pooled additive animation, then drops the reference against reuse.
 */
namespace Orvex.ZGame;

public partial struct ModelAttrAnimAdditiveComponent : IDisposable
{
    public void Dispose()
    {
        Value?.Recycle();
        Value = null;
    }
}
