/*
 * Keeps the entity's ride index; 0 is also the default.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrRideIndexComponent : IAttrComponent<int>
{
    public int Value { get; set; }
}
