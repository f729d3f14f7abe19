/*
 * Keeps the target's id as a long, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrTargetIdComponent : IAttrComponent<long>
{
    public long Value { get; set; }
}
