/*
 * Flags use of the way-point movement animation, with change notification on writes.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrUseWayPointMoveAnimComponent
{
    public bool Value;
}
