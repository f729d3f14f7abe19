/*
 * Keeps the current origin energy, which notifies apart from its maximum.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrOriginEnergyComponent : IAttrComponent<float>
{
    public float Value { get; set; }
}
