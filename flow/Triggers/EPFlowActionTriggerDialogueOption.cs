/*
 * Prepares the answers in OnEnter, cloning the effects of each into the list at its index, and
 * opens one of two windows. A click comes through React to Select, which runs the answer's
 * effects, the trigger's own and the end effects, then finishes in the answer's way. OnLeave
 * undoes it all and sets answers back to 0 for the next round.
 */
using Weftwright.Event;

namespace Weftwright.Logic;

/// <summary>Shows answers and waits for the player's choice. Each answer has effects of its own, and says how the trigger ends.</summary>
public partial class EPFlowActionTriggerDialogueOption
{
    /// <summary>
    /// May be longer than answers, as its inner lists are kept for the next OnEnter; only the first
    /// answers entries are in use.
    /// </summary>
    readonly List<List<EPFlowAction>> endEffectsList = [];
    Action<int>? onSelected;
    int answers;

    public override void OnEnter()
    {
        base.OnEnter();
        // With no options nothing is shown or listened for, and answers stays 0.
        if (res?.options is not { Count: > 0 } options)
            return;
        answers = options.Count;
        var (texts, ids) = (new string?[answers], new int[answers]);
        for (var i = 0; i < answers; i++)
        {
            (texts[i], ids[i]) = (options[i].content, options[i].contentId);
            if (i == endEffectsList.Count)
                endEffectsList.Add([]);
            AddEffects(options[i].endEffects, endEffectsList[i]);
        }
        // Listens before the window opens, so that no choice can come too early.
        EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.DialogueOptionClicked, onSelected ??= OnOptionSelected);
        if (res.optionType == OptionType.InterrogateOption)
            EPFlowCallLuaBridge.OpenInterrogateOptions(texts, ids, false);
        else
            EPFlowCallLuaBridge.OpenOptions(texts, ids, false);
    }

    public override void OnLeave()
    {
        base.OnLeave();
        StopListening();
        for (var i = 0; i < answers; i++)
            RetireAll(endEffectsList[i]);
        answers = 0;
        if (res is { closeUi: true } || CurrentFlow is { IsStopping: true })
            EPFlowCallLuaBridge.CloseOptions();
    }

    void OnOptionSelected(int index) => React(this, index, static (options, index) => options.Select(index));

    bool Select(int index)
    {
        // The cast to uint checks both ends at once: -1 turns into 4294967295 and fails like any
        // index past the last answer.
        if (!IsOpen || (uint)index >= (uint)answers)
            return false;
        Execute(endEffectsList[index]);
        // Runs the trigger's effects only if its conditions hold; the end effects below don't
        // depend on that.
        TriggerEffect();
        Execute(endEffects);
        // Any of the effects may have ended this trigger, and then there is nothing left to
        // finish.
        if (!IsRunning)
            return false;
        StopListening();
        return StopActionTrigger(res!.options![index].finishMode, res.options[index].finishNodeIndex);
    }

    void StopListening()
    {
        if (onSelected != null)
            EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.DialogueOptionClicked, onSelected);
    }
}
