/*
 * Asks the quest service about one step, named by quest and step id; only a count of exactly three
 * makes the third number the state.
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Finished, unless the last number names another state.</summary>
[RegisterService]
public sealed class QuestStepStateCondition(IQuestDataService quests) : ZCondition(EGlobalConditionType.GlobalConditionTypeQuestStepState, 2)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        quests.CheckQuestStepIsState((uint)parameters[0], (uint)parameters[1], parameters.Count == 3 ? (EConditionQuestState)parameters[2] : EConditionQuestState.Finish);
}
