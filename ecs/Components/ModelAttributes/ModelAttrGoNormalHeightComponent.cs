/*
 * Keeps the model's normal height; null means unset, unlike 0.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrGoNormalHeightComponent
{
    public float? Value;
}
