/*
 * Keeps the home id as a long, without change notification.
 */
namespace Orvex.ZGame;

public struct AttrHomeIdComponent : IAttrComponent<long>
{
    public long Value { get; set; }
}
