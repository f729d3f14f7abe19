using DAraz;

namespace Orvex.ZGame;

// Orders to the minds of those who act in a quest. They have none yet.
partial class QuestMgr
{
    bool hasToldOfMinds;

    public void SendEventToNpc(long entityId, int eventId) => AskMind(entityId, "SendEventToNpc");

    public void SetAiWayPointPath(long uuid, string? path) => AskMind(uuid, "SetAiWayPointPath");

    public void SetAiNearByDistance(long uuid, float distance) => AskMind(uuid, "SetAiNearByDistance");

    public void SetAiBubble(long uuid, int bubbleId, float duration) => AskMind(uuid, "SetAiBubble");

    public void SetAiEnable(long uuid, bool enabled) => AskMind(uuid, "SetAiEnable");

    void AskMind(long uuid, string order)
    {
        if (Find(uuid, order) == null || hasToldOfMinds)
            return;
        hasToldOfMinds = true;
        ZDebug.LogWarning($"[{order}] Nobody has a mind of his own so far: such orders change nothing.");
    }
}
