/*
 * Keeps the target position's end marker as an integer, without notification.
 */
namespace Orvex.ZGame;

public struct AttrTargetPosIsEndComponent : IAttrComponent<int>
{
    public int Value { get; set; }
}
