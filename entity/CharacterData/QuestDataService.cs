/*
 * Answers whether a quest or one of its steps is in an asked state, using the quests in progress,
 * the finished ones and the history of steps in the character's data. The server's states are
 * first reduced to not accepted, accepted or finished. Includes then compares the result with the
 * asked state, which may also be a combination of two. Watches on the quest map publish condition
 * events for both kinds of question.
 */
using DAraz.ZWatcher;
using Orvex.ZGame.DI;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class QuestDataService : IQuestDataService
{
    readonly ICharDataWatcherService character;

    public QuestDataService(ICharDataWatcherService character)
    {
        this.character = character;
        Watcher.Watch<CharSerialize>().ForDictionary(data => data.QuestList!.QuestMap).OnChange(_ => OnQuestUpdate()).AddTo(character.WatcherTree);
        Watcher.Watch<CharSerialize>().For(data => data.QuestList!.QuestMap.AnyItem()).OnChange(_ => OnQuestUpdate()).AddTo(character.WatcherTree);
    }

    public bool CheckQuestIsState(uint questId, EConditionQuestState state)
    {
        // The quest map goes before the list of finished quests, so a quest found in both is
        // judged by its current state. For example, QuestNotEnough still counts as accepted: it
        // fits Accept and NotAcceptOrAccept, but not NotAcceptOrFinish.
        if (Quest(questId) is { } quest && state is >= EConditionQuestState.NotAccept and <= EConditionQuestState.NotAcceptOrAccept)
            return (EQuestStatusType)quest.State switch
            {
                EQuestStatusType.QuestCanAccept => Includes(state, EConditionQuestState.NotAccept),
                EQuestStatusType.QuestAccept or EQuestStatusType.QuestNotEnough => Includes(state, EConditionQuestState.Accept),
                EQuestStatusType.QuestFinish => Includes(state, EConditionQuestState.Finish),
                _ => false,
            };
        // A quest outside the map is either finished or counts as not accepted; the latter also
        // holds while there are no data.
        return Includes(state, character.Data?.QuestList?.FinishQuest.ContainsKey(questId) == true ? EConditionQuestState.Finish : EConditionQuestState.NotAccept);
    }

    /// <summary>Steps before the one that the quest is at are finished, all others have not begun.</summary>
    public bool CheckQuestStepIsState(uint questId, uint stepId, EConditionQuestState state)
    {
        // For a quest outside the map no step has a state, so the answer is false even for
        // NotAccept.
        if (Quest(questId) is not { } quest)
            return false;
        // With the quest at step 3 and steps 1 and 2 in its history, step 2 is finished and step 4
        // not accepted.
        if (quest.StepId != stepId)
            return Includes(state, IsBehind(questId, stepId) ? EConditionQuestState.Finish : EConditionQuestState.NotAccept);
        // A failed step counts as not accepted, and a status not listed here fits nothing.
        return (EQuestStepStatus)quest.StepStatus switch
        {
            EQuestStepStatus.QuestStepFail => Includes(state, EConditionQuestState.NotAccept),
            EQuestStepStatus.QuestStepGoing => Includes(state, EConditionQuestState.Accept),
            EQuestStepStatus.QuestStepFinish => Includes(state, EConditionQuestState.Finish),
            _ => false,
        };
    }

    /// <summary>
    /// Step ids are not compared by size; only the quest's history tells which steps are done.
    /// </summary>
    bool IsBehind(uint questId, uint stepId) => character.Data?.QuestList?.HistoryMap.GetValueOrDefault(questId)?.StepHistory.ContainsKey(stepId) == true;

    QuestData? Quest(uint questId) => character.Data?.QuestList?.QuestMap.GetValueOrDefault(questId);

    /// <summary>
    /// The order of arguments matters: only the asked state may be a combination. Asking
    /// NotAcceptOrFinish about Finish is true, the reverse is false.
    /// </summary>
    static bool Includes(EConditionQuestState asked, EConditionQuestState state) => asked == state || asked switch
    {
        EConditionQuestState.NotAcceptOrFinish => state is EConditionQuestState.NotAccept or EConditionQuestState.Finish,
        EConditionQuestState.NotAcceptOrAccept => state is EConditionQuestState.NotAccept or EConditionQuestState.Accept,
        _ => false,
    };

    static void OnQuestUpdate()
    {
        var conditions = GlobalBroker.GetPublisher<ConditionEvent>();
        conditions.Publish(new(EGlobalConditionType.GlobalConditionTypeFinishQuest, 0));
        conditions.Publish(new(EGlobalConditionType.GlobalConditionTypeQuestStepState, 0));
    }
}
