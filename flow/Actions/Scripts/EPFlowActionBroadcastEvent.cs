/*
 * Broadcasts the configured event name to scripts and finishes at once.
 */
namespace Weftwright.Logic;

public partial class EPFlowActionBroadcastEvent
{
    public override void OnEnter()
    {
        base.OnEnter();
        EPFlowCallLuaBridge.EPFlowBroadcastEvent(nodeRes!.eventName);
        SetToFinish();
    }
}
