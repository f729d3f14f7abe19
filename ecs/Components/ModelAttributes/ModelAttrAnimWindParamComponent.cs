/*
 * Carries the wind animation's two-dimensional parameter and announces its changes.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrAnimWindParamComponent
{
    public Vector2 Param;
}
