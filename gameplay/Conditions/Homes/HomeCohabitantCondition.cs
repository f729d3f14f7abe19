/*
 * Asks the home service whether the player's character is a cohabitant; while there is no player
 * entity, the answer is no.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player lives there.</summary>
[RegisterService]
public sealed class HomeCohabitantCondition(IHomeDataService homes) : ZCondition(EGlobalConditionType.GlobalConditionTypeHomeCohabitant, 0)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        Player is { } player && homes.IsCharHomeCohabitant(player.CharId);
}
