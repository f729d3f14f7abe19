/*
 * Lets callers ask whether a quest, or one step of it, is in a given state.
 */
namespace Orvex.ZGame;

public interface IQuestDataService
{
    bool CheckQuestIsState(uint questId, EConditionQuestState state);

    bool CheckQuestStepIsState(uint questId, uint stepId, EConditionQuestState state);
}
