/*
 * Passes orders for quest actors on to the AI manager, mostly as named variables. Apart from
 * SendEventToNpc, which hands its event straight on, each order first looks for the entity with
 * Find; if it is missing, that is logged under the order's name and nothing is set.
 */
namespace Orvex.ZGame;

// Orders to the minds of those who act in a quest.
partial class QuestMgr
{
    public void SendEventToNpc(long entityId, int eventId) => ZAIMgr.Instance.SendEvent(entityId, eventId);

    public void SetAiWayPointPath(long uuid, string? path) => Tell(uuid, "SetAiWayPointPath", "WayPointPath", path ?? "");

    public void SetAiNearByDistance(long uuid, float distance) => Tell(uuid, "SetAiNearByDistance", "NearByDistance", distance);

    public void SetAiBubble(long uuid, int bubbleId, float duration)
    {
        // Asked once for both variables, so a missing entity is logged once and neither is set.
        if (Find(uuid, "SetAiBubble") == null)
            return;
        ZAIMgr.Instance.SetVariable(uuid, "BubbleId", bubbleId);
        ZAIMgr.Instance.SetVariable(uuid, "BubbleDuration", duration);
    }

    public void SetAiEnable(long uuid, bool enabled)
    {
        if (Find(uuid, "SetAiEnable") != null)
            ZAIMgr.Instance.SetAiEnable(uuid, enabled);
    }

    void Tell<T>(long uuid, string order, string variable, T value)
    {
        if (Find(uuid, order) != null)
            ZAIMgr.Instance.SetVariable(uuid, variable, value);
    }
}
