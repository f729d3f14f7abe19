/*
 * Keeps the revival progress maximum, against which current progress is measured.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrReviveMaxProgressComponent : IAttrComponent<float>
{
    public float Value { get; set; }
}
