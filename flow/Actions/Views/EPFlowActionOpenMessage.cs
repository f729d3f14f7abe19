/*
 * Opens a story or info view for a message. Without waitForCallback the action finishes in
 * OnEnter; with it, OnEndAction finishes it when the closing name for its message type arrives.
 * OnLeave ends a wait that was cut short.
 */
using Weftwright.Event;

namespace Weftwright.Logic;

/// <summary>Shows a message, and may wait until the player has closed it.</summary>
public partial class EPFlowActionOpenMessage
{
    const string NoticeClosed = "MessageViewClosed", StoryClosed = "StoryMeesageViewClose";

    Action<string>? onEndAction;

    public override void OnEnter()
    {
        base.OnEnter();
        // Listening starts before the view opens, so that a close reported at once is not missed.
        if (messageRes is { waitForCallback: true })
            EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.EndAction, onEndAction ??= OnEndAction);
        if (messageRes?.messageType == OpenMessageType.Story)
            EPFlowCallLuaBridge.OpenStoryMessageView(messageRes.messageId);
        else if (messageRes?.messageType == OpenMessageType.Default)
            EPFlowCallLuaBridge.OpenInfoView(messageRes.messageId);
        if (messageRes is not { waitForCallback: true })
            SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        StopListening();
    }

    void OnEndAction(string closed)
    {
        // Each kind of view reports under its own name, so closing the other kind does not end
        // this wait.
        if (closed != (messageRes!.messageType switch { OpenMessageType.Default => NoticeClosed, OpenMessageType.Story => StoryClosed, _ => null }))
            return;
        StopListening();
        SetToFinish();
    }

    void StopListening()
    {
        if (onEndAction != null)
            EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.EndAction, onEndAction);
    }
}
