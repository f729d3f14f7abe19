/*
 * Keeps the scale attribute; a default instance holds 0, not 1.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrScaleComponent
{
    public float Scale;
}
