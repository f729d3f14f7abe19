using DAraz.Pool;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>What the whole body shall play. It owns the requests, which are made above this layer.</summary>
[NotifyChanged]
public struct ModelAttrAnimBaseComponent : IDisposable
{
    /// <summary>Requests that go before the ordinary one, by their level less one. The pool may hand out a longer array.</summary>
    public IObjPooled?[]? HighLevelAnimBaseArray;
    public IObjPooled? AnimBaseData;

    public void Dispose()
    {
        foreach (var data in HighLevelAnimBaseArray ?? [])
            data?.Recycle();
        ZArrayPool<IObjPooled?>.Shared.Return(ref HighLevelAnimBaseArray, true);
        AnimBaseData?.Recycle();
        AnimBaseData = null;
    }
}
