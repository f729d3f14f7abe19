/*
 * Stores the death type as a plain int, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct LocalAttrDeadTypeComponent
{
    public int DeadType;
}
