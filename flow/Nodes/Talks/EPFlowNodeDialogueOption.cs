/*
 * Shows the answers, takes the first click and leaves by the chosen answer's endTran.
 * OnDialogueOptionClicked stores the index, runs the answer's effects and settles when playAllEnd
 * is set, on which OnTick finishes the node. That is at once if the talk goes on or no model
 * dialogue is open, and otherwise when ModelDialogueEnded arrives.
 */
using Weftwright.Event;

namespace Weftwright.Logic;

/// <summary>Lets the player choose an answer, and goes on where that leads.</summary>
public partial class EPFlowNodeDialogueOption
{
    const int None = -1;

    Action<int>? onClicked;
    Action? onTalkEnded;
    int selectIndex;
    bool isAnswered, playAllEnd;

    public override void OnEnter()
    {
        base.OnEnter();
        (selectIndex, isAnswered, playAllEnd) = (None, false, false);
        if (dialogueOptionRes is not { options.Count: > 0 } res)
        {
            // Nothing is registered or opened in this case; the next tick finishes the node, and
            // OnLeave hands over null.
            playAllEnd = true;
            return;
        }
        EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.DialogueOptionClicked, onClicked ??= OnDialogueOptionClicked);
        EPFlowCallLuaBridge.OpenOptions(res.Texts, res.TextIds, res.isAddExtraOption);
        EPFlowCallLuaBridge.SetNodeIsAllowSkip(nodeRes!.skipTarget != -1);
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        if (playAllEnd)
            SetToFinish();
    }

    public override void OnLeave()
    {
        if (onClicked != null)
            EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.DialogueOptionClicked, onClicked);
        if (onTalkEnded != null)
            EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.ModelDialogueEnded, onTalkEnded);
        base.OnLeave();
        if (flow.IsStopping)
            EPFlowCallLuaBridge.EndAllTalk(true);
        // None cast to uint is 4294967295, beyond any count, so Chosen is null while nothing has
        // been chosen.
        HandOver(Chosen?.endTran);
    }

    /// <summary>None also for an answer that the screen has added itself.</summary>
    DialogueOptionRes? Chosen => (uint)selectIndex < (uint)(dialogueOptionRes?.options?.Count ?? 0) ? dialogueOptionRes!.options![selectIndex] : null;

    void OnDialogueOptionClicked(int index)
    {
        // Two quick clicks are one answer.
        if (isAnswered)
            return;
        using var work = flow.Work();
        (selectIndex, isAnswered) = (index, true);
        // Chosen reads selectIndex, so the index has to be stored before this.
        foreach (var effect in Chosen?.endEffects ?? [])
            RunOnce(effect as EPFlowAction);
        // An answer added by the screen has no entry, so its next node counts as null and the talk
        // is closed.
        if (Chosen?.endTran?.nextNode is not (null or EPFlowNodeCutscene or EPFlowNodeEnd))
        {
            playAllEnd = true;
            return;
        }
        // The screen may answer at once.
        if (flow is QJXEPFlow { IsInModelDialogue: true })
            EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.ModelDialogueEnded, onTalkEnded ??= OnModelDialogueEnded);
        else
            playAllEnd = true;
        EPFlowCallLuaBridge.EndAllTalk(false);
    }

    void OnModelDialogueEnded() => playAllEnd = true;
}
