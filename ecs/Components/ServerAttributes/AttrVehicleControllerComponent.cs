/*
 * Keeps the id of the vehicle's controller, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrVehicleControllerComponent : IAttrComponent<long>
{
    public long Value { get; set; }
}
