/*
 * Stores the virtual target rotation; LocalAttrVirtualRotComponent has the rotation itself.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct LocalAttrVirtualTargetRotComponent
{
    public Quaternion Value;
}
