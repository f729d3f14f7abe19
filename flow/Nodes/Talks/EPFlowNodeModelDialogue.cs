/*
 * Runs the lines of a talk between an optional entrance and exit. OnEnter starts the entrance, or
 * else the lines directly. StartTalk begins listening to the window, and each click opens the next
 * line through TalkAWord. After the last line EndTalk sets isEnding, from where clicks and shown
 * lines no longer count. The closing steps then set m_playAllEnd, and OnTick finishes the node.
 */
using DAraz;
using Weftwright.Event;

namespace Weftwright.Logic;

/// <summary>A talk face to face: a screen shows models of the speakers, line by line. A cutscene may lead to it, and another one away.</summary>
public partial class EPFlowNodeModelDialogue
{
    Action? onClick, onUIShowEnd;
    ZCancelSource? m_zCancelSource;
    int m_curIndex;
    bool m_playAllEnd, isEnding;

    /// <summary>Grows with each enter and leave, so that a load knows whether it is still waited for.</summary>
    int turn;

    int Count => dialogueRes?.contents?.Count ?? 0;

    IEPFlowNode? NextNode => dialogueRes?.endTran?.nextNode;

    bool IsLastOfTalk => NextNode is null or EPFlowNodeCutscene or EPFlowNodeEnd;

    public override void OnEnter()
    {
        base.OnEnter();
        turn++;
        (m_curIndex, m_playAllEnd, isEnding, linesAge) = (0, dialogueRes == null, false, NotPaused);
        // EPFlowNodeDialogueOption reads this to know whether it must wait for the screen to
        // close.
        if (flow is QJXEPFlow talk)
            talk.IsInModelDialogue = true;
        if (dialogueRes is { enterCutscene: not 0 })
            PlayEntrance(turn).Forget();
        else if (dialogueRes != null)
            StartTalk();
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        // Both come before the check, so that an end they bring about counts in this tick.
        FollowEntrance(deltaTime);
        FollowExit();
        if (m_playAllEnd)
            SetToFinish();
    }

    public override void OnLeave()
    {
        // Comes first, so that loads under way are dropped and a stop callback from LeaveCutscenes
        // cannot set m_playAllEnd.
        turn++;
        LeaveCutscenes();
        StopListening();
        base.OnLeave();
        ZCancelSource.Return(ref m_zCancelSource);
        if (flow.IsStopping)
            EPFlowCallLuaBridge.EndAllTalk(true);
        HandOver(dialogueRes?.endTran);
    }

    void StartTalk()
    {
        EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.TalkDialogClick, onClick ??= OnClick);
        EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.TalkDialogUIShowEnd, onUIShowEnd ??= OnUIShowEnd);
        TalkAWord();
        if (!isEnding)
            EPFlowCallLuaBridge.SetNodeIsAllowSkip(nodeRes!.skipTarget != -1);
    }

    void StopListening()
    {
        // Still null when the node is left before any lines began.
        if (onClick != null)
            EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.TalkDialogClick, onClick);
        if (onUIShowEnd != null)
            EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.TalkDialogUIShowEnd, onUIShowEnd);
        if (onTalkEnded != null)
            EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.ModelDialogueEnded, onTalkEnded);
    }

    void TalkAWord()
    {
        // With two lines the index goes 0, 1, 2, and 2 ends the talk; without lines the first call
        // ends it.
        if (m_curIndex < Count)
            EPFlowCallLuaBridge.OpenModelTalk(dialogueRes!.contents![m_curIndex], flow);
        else
            EndTalk();
    }

    void OnClick()
    {
        if (isEnding)
            return;
        using var work = flow.Work();
        m_curIndex++;
        TalkAWord();
    }

    // Answers that follow open over the last line.
    void OnUIShowEnd()
    {
        if (isEnding || m_curIndex >= Count)
            return;
        using var work = flow.Work();
        foreach (var action in dialogueRes!.contents![m_curIndex].content?.actions ?? [])
            RunOnce(action as EPFlowAction);
        // Before answers the last line needs no click. The status is checked because an action may
        // have ended the node.
        if (status == EPFlowStatus.Running && NextNode is EPFlowNodeDialogueOption && m_curIndex == Count - 1)
            EndTalk();
    }
}
