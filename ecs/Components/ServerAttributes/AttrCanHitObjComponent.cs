/*
 * Keeps the can-hit-objects attribute as an integer rather than a bool.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrCanHitObjComponent : IAttrComponent<int>
{
    public int Value { get; set; }
}
