/*
 * Checks a season activity in three stages: its row, its function, then the service.
 */
using Halvor;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>An activity of the season is open to the player now.</summary>
[RegisterService]
public sealed class RecommendPlayCondition(IFunctionOpenService functions, IRecommendedPlayService plays)
    : ZCondition(EGlobalConditionType.GlobalConditionTypeRecommendPlay, 1)
{
    /// <summary>
    /// A row with more than one parameter fails. Function id 0 means no function has to be open.
    /// </summary>
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        parameters.Count == 1 && SeasonActTableBase.Rows.TryGetValue(parameters[0], out var activity)
        && (activity.FunctionId == 0 || functions.CheckFunctionOpen(activity.FunctionId)) && plays.CheckIsOpen(parameters[0]);
}
