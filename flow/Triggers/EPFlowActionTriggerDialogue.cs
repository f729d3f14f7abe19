using Weftwright.Event;

namespace Weftwright.Logic;

/// <summary>Says a line and waits for the player's click to go on, which ends it.</summary>
public partial class EPFlowActionTriggerDialogue
{
    Action? onClick;

    public override void OnEnter()
    {
        base.OnEnter();
        if (!dialogueRes!.ignoreClick)
            EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.TalkDialogClick, onClick ??= OnClick);
        EPFlowCallLuaBridge.OpenCommonTalkDialogUI(dialogueRes.content!, false, CurrentFlow);
    }

    public override void OnLeave()
    {
        base.OnLeave();
        StopListening();
        if (CurrentFlow is { IsStopping: true })
            EPFlowCallLuaBridge.CloseLineOf(CurrentFlow);
    }

    void OnClick() => React(this, 0, static (line, _) => line.Click());

    // The next line may begin as soon as the flow hears of the end: this one has to be over by then.
    bool Click()
    {
        if (!IsOpen)
            return false;
        TriggerEffect();
        TriggerEnd();
        if (!IsRunning)
            return false;
        StopListening();
        if (dialogueRes!.closeUi || CurrentFlow is { IsStopping: true })
            EPFlowCallLuaBridge.CloseLineOf(CurrentFlow);
        return StopActionTrigger();
    }

    void StopListening()
    {
        if (onClick != null)
            EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.TalkDialogClick, onClick);
    }
}
