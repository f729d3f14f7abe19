/*
 * Keeps the player's rod id; CharFishingRodComponent has the same layout.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct PlayerFishingRodComponent
{
    public int RodId;
}
