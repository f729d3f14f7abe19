/*
 * Keeps a riding adjustment to model scale, 0 by default, with notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrGoScaleRideAdjustComponent
{
    public float Value;
}
