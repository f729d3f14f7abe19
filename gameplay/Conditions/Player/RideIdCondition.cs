/*
 * Looks for the player's ride id among all parameters, so one match is enough; without a player it
 * fails.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Rides one of these.</summary>
[RegisterService]
public sealed class RideIdCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeRideId, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        Player is { } player && parameters.Contains(player.GetRideId());
}
