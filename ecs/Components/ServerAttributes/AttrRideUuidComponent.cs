/*
 * Keeps the ride's uuid as a long, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrRideUuidComponent : IAttrComponent<long>
{
    public long Value { get; set; }
}
