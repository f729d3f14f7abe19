/*
 * Flags whether ride attachment is enabled; false until the attribute is set.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrRideAttachEnableComponent : IAttrComponent<bool>
{
    public bool Value { get; set; }
}
