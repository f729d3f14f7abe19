/*
 * Stores the uuid that belongs to a revive, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ReviveComponent
{
    public long ReviveUuid;
}
