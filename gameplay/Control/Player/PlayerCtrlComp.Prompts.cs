/*
 * Connects the shimmy jump with its prompts in the script UI. CreateQTETrigger offers one, a jump
 * key reports it as hit or closes it, and onQTESuccess sets a flag that the next jump key clears
 * again.
 */
using Zproto;

namespace Orvex.ZGame;

// After a landing the player may press a prompt in time, and jumps farther.
partial class PlayerCtrlComp
{
    /// <summary>Offers the next jump after a landing.</summary>
    public void CreateQTETrigger()
    {
        if (!LockComp.IsShimmyJumpUnlocked)
            return;
        // After shimmy step 0 the prompt is 5 and after step 1 it is 6. After step 2, after
        // another kind of jump or without a direction, the row starts over at 4.
        var prompt = ShimmyPrompt;
        if (Host.GetLocalAttrJumpType() == EJumpType.EShimmy && Host.GetLocalAttrJumpStep() is var step and not 2
            && PlayerInputController.Instance.InputDir != Vector2.Zero)
            prompt = step + ShimmyPrompt + 1;
        CallLuaBridge.DispatchEvent("CreateQteUIUnit", prompt);
    }

    void ShowShimmyPrompt()
    {
        if (!LockComp.IsShimmyJumpUnlocked)
            return;
        // The step found here is the one to come, so 0 to 2 give the prompts 4 to 6.
        if (Host.GetComponent<CtrlJumpComp>()!.CheckNextJumpEnable(CurrentState, EJumpType.EShimmy, out var step))
            CallLuaBridge.DispatchEvent("OnQteTrigger", ShimmyPrompt + step);
        else
            HideShimmyPrompt();
    }

    void HideShimmyPrompt() => CallLuaBridge.DispatchEvent("CloseQteByFunctionId", ShimmyFunction);

    void onQTESuccess(int qteID)
    {
        // Prompts with other numbers leave the flag alone.
        if (qteID is >= ShimmyPrompt and <= LastShimmyPrompt)
            Host.SetAttr(EAttrLocalType.EParkourQTEState, true);
    }
}
