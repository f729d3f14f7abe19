/*
 * Stores the tension of the player's rod, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct PlayerFishingRodTensionComponent
{
    public float RodTension;
}
