/*
 * Keeps dynamic interactions in a pooled dictionary that is rented on first need.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public partial struct AttrDynamicInteractionIdComponent : IDisposable
{
    /// <summary>
    /// Null until GetOrCreateDict has run, so a reader rents nothing.
    /// </summary>
    public readonly ZDictionary<int, bool>? GetDict() => attrDynamicInteractionDict_;

    public ZDictionary<int, bool> GetOrCreateDict() => attrDynamicInteractionDict_ ??= ZDictionary<int, bool>.Rent();

    public void Dispose() => ZDictionary<int, bool>.Return(ref attrDynamicInteractionDict_);
}
