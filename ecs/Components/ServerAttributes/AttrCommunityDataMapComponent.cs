/*
 * Keeps community structures in a pooled dictionary that GetDict rents on first use; Structures
 * reads it without creating one.
 */
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

public partial struct AttrCommunityDataMapComponent : IDisposable
{
    /// <summary>Null before the first one.</summary>
    public readonly ZDictionary<long, Structure>? Structures => attrHouseStructDict_;

    /// <summary>The dictionary owns the structures.</summary>
    public ZDictionary<long, Structure> GetDict() => attrHouseStructDict_ ??= ZDictionary<long, Structure>.Rent(recyclePooledObj: true);

    /// <summary>
    /// The structures go back with their dictionary, so none may be used afterwards.
    /// </summary>
    public void Dispose() => ZDictionary<long, Structure>.Return(ref attrHouseStructDict_);
}
