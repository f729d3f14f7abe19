using Weftwright.Event;

namespace Weftwright.Logic;

// Prompts that the player has to answer in time. Scripts show them, and report each success with the number of the action.
partial class EPFlowActionTrigger
{
    Action<int>? onQte;

    protected void BeginQte(EPFlowCommonEventType success) => EPFlowCommonEventMgr.Instance.Register(success, onQte ??= OnQte);

    /// <summary>Called before the trigger forgets its occasions.</summary>
    protected void EndQte(EPFlowCommonEventType success)
    {
        if (onQte != null)
            EPFlowCommonEventMgr.Instance.Unregister(success, onQte);
        if (triggeredEffectCount == 0)
            EPFlowCallLuaBridge.QteFail(actionRes!.id);
    }

    void OnQte(int id) => React(this, id, static (trigger, id) =>
    {
        if (id != trigger.actionRes!.id || !trigger.IsOpen)
            return false;
        trigger.TriggerEffect();
        return trigger.TriggerEnd() && trigger.IsRunning && trigger.StopActionTrigger();
    });
}
