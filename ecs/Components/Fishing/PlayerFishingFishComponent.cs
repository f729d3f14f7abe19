/*
 * Stores id and size of the player's fish, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct PlayerFishingFishComponent
{
    public int FishId;
    public int FishSize;
}
