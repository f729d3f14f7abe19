/*
 * Recycles the pooled upper-body animation and nulls it, so repeated disposal is harmless.
 */
namespace Orvex.ZGame;

public partial struct ModelAttrAnimUpperComponent : IDisposable
{
    public void Dispose()
    {
        Value?.Recycle();
        Value = null;
    }
}
