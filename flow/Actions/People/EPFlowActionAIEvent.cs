/*
 * Passes one configured event to the AI manager on entry; without a resource it merely finishes.
 */
using Orvex.ZGame;

namespace Weftwright.Logic;

public partial class EPFlowActionAIEvent
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (aiEventRes is { } told)
            ZAIMgr.Instance.SendEvent(told.uid, told.type, told.eventId);
        SetToFinish();
    }
}
