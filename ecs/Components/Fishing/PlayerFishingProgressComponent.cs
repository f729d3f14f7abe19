/*
 * Stores the player's fishing progress as a whole number, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct PlayerFishingProgressComponent
{
    public int FishingProgress;
}
