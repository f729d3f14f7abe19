/*
 * Flags whether magnetic riding is enabled, apart from ordinary ride attachment.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrRideMagneticEnableComponent : IAttrComponent<bool>
{
    public bool Value { get; set; }
}
