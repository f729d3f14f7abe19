/*
 * Keeps the owner's id as a long, without change notification.
 */
namespace Orvex.ZGame;

public struct AttrOwnerShipComponent : IAttrComponent<long>
{
    public long Value { get; set; }
}
