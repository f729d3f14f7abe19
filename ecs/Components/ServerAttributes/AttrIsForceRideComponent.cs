/*
 * Keeps the forced-ride attribute as a bool, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrIsForceRideComponent : IAttrComponent<bool>
{
    public bool Value { get; set; }
}
