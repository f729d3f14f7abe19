/*
 * Stores a state as a plain int, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct LocalAttrStateComponent
{
    public int State;
}
