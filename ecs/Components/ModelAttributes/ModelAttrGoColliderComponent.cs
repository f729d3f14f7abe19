/*
 * Describes the model's collider; a null Height is distinct from a height of 0.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrGoColliderComponent
{
    public ECollideType Type;
    public float Length;
    public float Radius;
    public float RadiusWithScale;
    public float? Height;
}
