/*
 * Pairs the count of magnetic users with its maximum, under one notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrMagneticUserCntComponent
{
    public int Value;
    public int MaxValue;
}
