/*
 * Keeps the model's uniform scale; a default instance holds 0, not 1.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrGoScaleComponent
{
    public float Value;
}
