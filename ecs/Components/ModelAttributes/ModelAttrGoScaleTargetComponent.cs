/*
 * Keeps the target scale as one float, apart from the current scale.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrGoScaleTargetComponent
{
    public float Value;
}
