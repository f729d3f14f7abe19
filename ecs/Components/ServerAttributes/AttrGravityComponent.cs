/*
 * Keeps the entity's gravity attribute as a float, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrGravityComponent : IAttrComponent<float>
{
    public float Value { get; set; }
}
