/*
 * Keeps the target position; assign a whole vector, not one axis.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrTargetPosComponent : IAttrComponent<Vector3>
{
    public Vector3 Value { get; set; }
}
