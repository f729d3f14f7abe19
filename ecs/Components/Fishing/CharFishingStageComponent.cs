/*
 * Keeps the fishing stage of a character, without the waiting time that
 * PlayerFishingStageComponent has.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct CharFishingStageComponent
{
    public EPlayerFishingStage Stage;
}
