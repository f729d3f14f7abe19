/*
 * Keeps the lock attribute as a bool, false until set.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrIsLockComponent : IAttrComponent<bool>
{
    public bool Value { get; set; }
}
