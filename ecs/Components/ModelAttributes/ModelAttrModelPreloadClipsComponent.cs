using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public struct ModelAttrModelPreloadClipsComponent : IDisposable
{
    public ZList<string>? Value;

    public void Dispose() => ZList<string>.Return(ref Value);
}
