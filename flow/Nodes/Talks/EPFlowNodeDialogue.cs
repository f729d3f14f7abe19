/*
 * Steps through lines on events from the talk window. OnEnter registers two handlers and opens the
 * first line; OnClick moves m_curIndex on, and TalkAWord opens the line there. When none is left
 * m_playAllEnd is set, and the next OnTick finishes the node. OnUIShowEnd runs actions of a line
 * that stands in full, and sets the same flag early when answers follow.
 */
using Weftwright.Event;

namespace Weftwright.Logic;

/// <summary>Says one line after the other, each until the player clicks on. Answers that follow open over the last one.</summary>
public partial class EPFlowNodeDialogue
{
    Action? onClick, onUIShowEnd;
    int m_curIndex;
    bool m_playAllEnd;

    int Count => dialogueRes?.contents?.Count ?? 0;

    IEPFlowNode? NextNode => dialogueRes?.endTran?.nextNode;

    public override void OnEnter()
    {
        base.OnEnter();
        (m_curIndex, m_playAllEnd) = (0, false);
        EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.TalkDialogClick, onClick ??= OnClick);
        EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.TalkDialogUIShowEnd, onUIShowEnd ??= OnUIShowEnd);
        TalkAWord();
        if (!m_playAllEnd)
            EPFlowCallLuaBridge.SetNodeIsAllowSkip(nodeRes!.skipTarget != -1);
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        if (m_playAllEnd)
            SetToFinish();
    }

    public override void OnLeave()
    {
        EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.TalkDialogClick, onClick!);
        EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.TalkDialogUIShowEnd, onUIShowEnd!);
        base.OnLeave();
        // The kinds named here go on using the window; before any other node, or none, it is
        // closed.
        if (flow.IsStopping || NextNode is not (EPFlowNodeDialogue or EPFlowNodeDialogueOption or EPFlowNodeConfrontationOption))
            EPFlowCallLuaBridge.EndAllTalk(false);
        HandOver(dialogueRes?.endTran);
    }

    void TalkAWord()
    {
        // The "or" belongs to the pattern, so the flag is true only on the last line, and only
        // when an end node or nothing follows.
        if (m_curIndex < Count)
            EPFlowCallLuaBridge.OpenCommonTalk(dialogueRes!.contents![m_curIndex], NextNode is null or EPFlowNodeEnd && m_curIndex == Count - 1, flow);
        else
            m_playAllEnd = true;
    }

    // A line that is clicked away before it stands there in full leaves its other actions out.
    void OnClick()
    {
        using var work = flow.Work();
        RunActions(true);
        // An action may have taken the node out of Running, and then no further line may open.
        if (status != EPFlowStatus.Running)
            return;
        m_curIndex++;
        TalkAWord();
    }

    void OnUIShowEnd()
    {
        using var work = flow.Work();
        RunActions(false);
        if (NextNode is EPFlowNodeDialogueOption && m_curIndex >= Count - 1)
            m_playAllEnd = true;
    }

    void RunActions(bool isClick)
    {
        if (m_curIndex < Count && dialogueRes!.contents![m_curIndex].content?.actions is { } actions)
            foreach (var action in actions)
                if (action is EPFlowAction template && template.actionRes!.triggerTiming == EActionTriggerTiming.OnClick == isClick)
                    RunOnce(template);
    }
}
