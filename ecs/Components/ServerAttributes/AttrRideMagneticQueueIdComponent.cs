/*
 * Keeps the id of the magnetic ride queue as a long.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrRideMagneticQueueIdComponent : IAttrComponent<long>
{
    public long Value { get; set; }
}
