/*
 * Keeps the freeze-frame attribute as an integer, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrFreezeFrameComponent : IAttrComponent<int>
{
    public int Value { get; set; }
}
