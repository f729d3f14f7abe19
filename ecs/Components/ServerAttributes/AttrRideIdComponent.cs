/*
 * Keeps the ride's integer id; the long ride uuid is separate.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrRideIdComponent : IAttrComponent<int>
{
    public int Value { get; set; }
}
