/*
 * Stores the player's fishing stage together with the casting wait time.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct PlayerFishingStageComponent
{
    public EPlayerFishingStage Stage;
    public int CastingWaitTime;
}
