/*
 * Tracks the pulls on an entity, with one BuffTensionData per source. AddTensionData rents the
 * dictionary on first use, RemoveTensionData drops one source, and Dispose returns the dictionary.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public partial struct TensionDataComponent : IDisposable
{
    public readonly ZDictionary<long, BuffTensionData>? TensionDatas => tensionDatas_;

    /// <returns>New data for the caller to fill in, or null when this entity already pulls.</returns>
    public BuffTensionData? AddTensionData(long sourceEntUuid, int buffUuid)
    {
        tensionDatas_ ??= ZDictionary<long, BuffTensionData>.Rent(recyclePooledObj: true);
        // Checked before renting, so that a duplicate source takes nothing from the pool and its
        // entry stays as it is.
        if (tensionDatas_.ContainsKey(sourceEntUuid))
            return null;
        var data = BuffTensionData.Rent(buffUuid);
        tensionDatas_.Add(sourceEntUuid, data);
        return data;
    }

    public readonly void RemoveTensionData(long sourceEntUuid) => tensionDatas_?.Remove(sourceEntUuid);

    public void Dispose() => ZDictionary<long, BuffTensionData>.Return(ref tensionDatas_);
}
