/*
 * Keeps the scale attribute's speed, apart from the scale itself.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrScaleAddRatioComponent
{
    public float ScaleSpeed;
}
