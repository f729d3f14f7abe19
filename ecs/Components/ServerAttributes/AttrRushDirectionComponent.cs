/*
 * Keeps the rush direction as an integer code, not a vector.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrRushDirectionComponent
{
    public int Value;
}
