/*
 * Keeps the cannot-ride attribute as an integer; its sense is negative.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrIsCantRideComponent : IAttrComponent<int>
{
    public int Value { get; set; }
}
