/*
 * Keeps state and death type together; its notification has order 999.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged(Order = 999)]
public struct AttrStateComponent
{
    public int AttrState;
    public int AttrDeadType;
}
