/*
 * Keeps the targeted part's id, separately from the target's own id.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrTargetPartIdComponent : IAttrComponent<int>
{
    public int Value { get; set; }
}
