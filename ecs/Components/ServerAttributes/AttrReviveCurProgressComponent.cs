/*
 * Keeps current revival progress; its maximum notifies separately in another component.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrReviveCurProgressComponent : IAttrComponent<float>
{
    public float Value { get; set; }
}
