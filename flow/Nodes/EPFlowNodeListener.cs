namespace Weftwright.Logic;

/// <summary>
/// Waits as long as its flow for an event. Then it takes the flow over, or runs its branch on the side and gives the flow back. It
/// belongs to the flow, which can hear it again and again.
/// </summary>
public partial class EPFlowNodeListener
{
    protected override EPFlowTransition? ChooseExit() => evaluatorRes?.trueTransition;

    public override void OnEvent(EPFlowBaseEvent e, bool tickNow)
    {
        if (e.eventType != listenerRes!.watchEvent || !Evaluate())
            return;
        if (!listenerRes.breakRunningNode)
        {
            e.Use();
            flow.RunOnSide(this);
            return;
        }
        if (listenerRes.checkName && e is EPFlowEvent<string> named && named.param != nodeRes!.name)
            return;
        if (listenerRes is { checkId: true, watchEvent: EPFlowEventType.Skip1 } && !IsSkipTarget(e))
            return;
        e.Use();
        flow.BreakIn(this, tickNow);
    }

    /// <summary>Whether a skip leads here from the running node, which may also swallow it.</summary>
    bool IsSkipTarget(EPFlowBaseEvent e)
    {
        if (flow.GetRunningNode() is not { } running)
            return false;
        if (running.nodeRes!.skipTarget == -1)
            e.Use();
        if (running.nodeRes.skipTarget == -1 || running.nodeRes.skipTarget != Id)
            return false;
        if (IsTalk(running) && !IsTalk(evaluatorRes?.trueTransition?.nextNode))
            EPFlowCallLuaBridge.EndAllTalk(false);
        return true;
    }

    static bool IsTalk(object? node) => node is EPFlowNodeDialogue or EPFlowNodeModelDialogue or EPFlowNodeDialogueOption;
}
