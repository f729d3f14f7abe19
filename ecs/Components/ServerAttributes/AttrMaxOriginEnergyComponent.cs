/*
 * Keeps the origin energy maximum; the current amount has its own component.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrMaxOriginEnergyComponent : IAttrComponent<float>
{
    public float Value { get; set; }
}
