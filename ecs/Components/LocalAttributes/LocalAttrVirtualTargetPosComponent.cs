/*
 * Stores the virtual target position; LocalAttrVirtualPosComponent has the position itself.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct LocalAttrVirtualTargetPosComponent
{
    public Vector3 Value;
}
