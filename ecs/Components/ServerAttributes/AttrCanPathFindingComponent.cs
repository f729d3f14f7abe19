/*
 * Keeps the path-finding attribute as an integer, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrCanPathFindingComponent : IAttrComponent<int>
{
    public int Value { get; set; }
}
