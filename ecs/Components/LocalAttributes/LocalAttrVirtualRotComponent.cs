/*
 * Stores the virtual rotation; its target is in LocalAttrVirtualTargetRotComponent.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct LocalAttrVirtualRotComponent
{
    public Quaternion Value;
}
