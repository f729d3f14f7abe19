/*
 * Asks the quest service whether the quest in the first parameter is in a given state.
 */
using Halvor;
using Orvex.ZGame.DI;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Finished, unless the last number names another state.</summary>
[RegisterService]
public sealed class QuestStateCondition(IQuestDataService quests) : ZCondition(EGlobalConditionType.GlobalConditionTypeFinishQuest, 1)
{
    /// <summary>
    /// Only a count of exactly two makes the second number a state; any other count means Finish.
    /// </summary>
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        quests.CheckQuestIsState((uint)parameters[0], parameters.Count == 2 ? (EConditionQuestState)parameters[1] : EConditionQuestState.Finish);

    /// <summary>
    /// A quest without a row gives no values.
    /// </summary>
    protected override LuaTable? TipsOf(ConditionParameters parameters) =>
        QuestTableBase.Rows.TryGetValue(parameters[0], out var row, false) ? Tips("val", row.QuestName) : null;
}
