/*
 * Flags a target that does not tick; false is the default.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrTargetIsNotTick
{
    public bool Value;
}
