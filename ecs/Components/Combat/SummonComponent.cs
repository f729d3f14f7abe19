using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public struct SummonComponent : IDisposable
{
    /// <summary>Each with whether it goes when its summoner goes.</summary>
    public ZDictionary<long, bool>? SummonedUuids;

    public void Dispose() => ZDictionary<long, bool>.Return(ref SummonedUuids);
}
