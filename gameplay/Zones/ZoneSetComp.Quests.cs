/*
 * Asks the zone's trigger to report when a quest's follower and the player are both in the zone.
 * The requests are rebuilt from nothing on loading and whenever quest zone data changes; their
 * handles stay in requestList_, so that they can be withdrawn while trigger_ is still set.
 */
using Zproto;

namespace Orvex.ZGame;

// Quests ask the player to bring somebody into a zone.
partial class ZoneSetComp
{
    readonly List<ulong> requestList_ = [];
    readonly ZEventHandler onQuestsChanged_;

    public ZoneSetComp() => onQuestsChanged_ = new(refreshQuestCheck);

    void refreshQuestCheck()
    {
        clearTriggerRequest();
        if (!trigger_ || Model.Host is not { } host || QuestMgr.Instance.GetQuestZoneDataByZoneUid(host.EntId) is not { } data)
            return;
        foreach (var (quest, follower) in data.QuestFollowNpcDict)
            requestList_.Add(trigger_!.RegisterFireEventRequest(
                EEventCheck.All, quest, [ZEntityMgr.Instance.GetLevelEntityUuid((int)EEntityType.EntNpc, follower), ZEntityMgr.Instance.PlayerUuid]));
    }

    void clearTriggerRequest()
    {
        foreach (var request in requestList_)
            if (trigger_)
                trigger_!.UnregisterFireEventRequest(request);
        requestList_.Clear();
    }
}
