/*
 * Compares the player's id with the first one in the local teammate list; an absent or empty list
 * fails, so there is no leader without a team.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The leader comes first in a team.</summary>
[RegisterService]
public sealed class PlayerTeamLeaderCondition() : ZCondition(EGlobalConditionType.GlobalConditionIsTeamLeader, 0, EConditionEventType.Player)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        Player is { } player && player.GetAttr<ZList<long>?>(EAttrLocalType.ETeammateList) is { Count: > 0 } team && team[0] == player.CharId;
}
