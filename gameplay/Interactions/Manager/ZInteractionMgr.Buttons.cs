/*
 * Keeps track of the interaction buttons on offer and of the chosen one, and tells the Lua scripts
 * about both by events. The set of ids answers whether a button is there; the count comes from the
 * scripts through SetInteractionCount and bounds the chosen index. AddInteractionUIData and
 * DeleteInteractionUIData send events and reset the index, but touch neither the set nor the
 * count. The index starts at 0 here and at 1 in the events.
 */
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.Core;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

// The scripts draw a button for each interaction that is offered. Which one is chosen is known here.
partial class ZInteractionMgr
{
    /// <summary>Before everything else that the key does.</summary>
    const int FirstOfAll = 99;

    /// <summary>
    /// Host and interaction make the key together, since one host can offer several.
    /// </summary>
    readonly HashSet<(long Host, int Interaction)> interactiveIDSet_ = [];
    int nowSelectIndex_, interactionCount_;

    /// <returns>false if the button is there already</returns>
    public bool AddInteractionUI(long uuid, int interactionCfgId) => IsKnown(uuid) && interactiveIDSet_.Add((uuid, interactionCfgId));

    public bool RemoveInteractionUI(long uuid, int interactionCfgId) => interactiveIDSet_.Remove((uuid, interactionCfgId));

    public bool CheckInteractionUI(long uuid, int interactionCfgId) => interactiveIDSet_.Contains((uuid, interactionCfgId));

    public void ClearInteractionUI() => interactiveIDSet_.Clear();

    public void AddInteractionUIData(long uuid, int interactionCfgId, int templateId, int btnId, EInteractionBtnType btnType, string? triggerData)
    {
        // Null without a script client: the setters are then skipped, and the event goes out with
        // null. The table is disposed when the method ends, after the event has been sent.
        using var button = ButtonOf(uuid, interactionCfgId);
        button?.Set("templateId", templateId);
        button?.Set("btnId", btnId);
        button?.Set("btnType", (int)btnType);
        button?.Set("triggerData", triggerData);
        Tell(LuaEventDefine.AddInteraction, button);
        ResetInteractionIndex();
    }

    public void DeleteInteractionUIData(
        long uuid, int interactionCfgId, int templateId, EInteractionBtnType btnType = EInteractionBtnType.EBase, string? triggerData = null)
    {
        // Before the event here, so that an index set while the event is handled survives; adding
        // a button resets it afterwards.
        ResetInteractionIndex();
        using var button = ButtonOf(uuid, interactionCfgId);
        button?.Set("templateId", templateId);
        button?.Set("btnType", (int)btnType);
        button?.Set("triggerData", triggerData);
        Tell(LuaEventDefine.DeleteInteraction, button);
    }

    /// <summary>What can be picked up is marked.</summary>
    public void OnInteractionUIChange(ZEntity? entity, bool isShowUI)
    {
        if (entity is { EntType: EEntityType.EntCollection })
            HudUtility.SetHudDisplayValue(entity.Model, EHudDisplaySource.ECollectIcon, isShowUI);
    }

    public void InteractionUIProgressBegin(long uuid, int interactionCfgId, float duration)
    {
        using var progress = ButtonOf(uuid, interactionCfgId);
        progress?.Set("duration", duration);
        Tell(LuaEventDefine.InteractionUIProgressBegin, progress);
    }

    public void InteractionUIProgressEnd(long uuid, int interactionCfgId)
    {
        using var progress = ButtonOf(uuid, interactionCfgId);
        Tell(LuaEventDefine.InteractionUIProgressEnd, progress);
    }

    /// <summary>The scripts show so many buttons now.</summary>
    public void SetInteractionCount(int count)
    {
        interactionCount_ = count;
        // Raised while at least one button is shown, and back to 0 when the last is gone.
        ZInputManager.Instance.InputActionService.GetAction(InputActionIds.Interact)?.SetPriority(count >= 1 ? FirstOfAll : 0);
        // The count lies one past the last index, so SelectInteractionData wraps it to the first
        // button: with three of them 3 >= 3 gives 0, and the scripts are told 1.
        if (count >= 1 && GameContext.IsPlayInPCMode)
            SelectInteractionData(count);
    }

    /// <summary>Beyond one end the other one begins.</summary>
    public void SelectInteractionData(int index)
    {
        if (interactionCount_ <= 0)
            return;
        // Not a modulo: with three buttons -1 and -5 both give 2, 3 and 7 both give 0.
        nowSelectIndex_ = index < 0 ? interactionCount_ - 1 : index >= interactionCount_ ? 0 : index;
        CallLuaBridge.SendEvent(LuaEventDefine.SelectInteraction, nowSelectIndex_ + 1);
    }

    public void ResetInteractionIndex() => nowSelectIndex_ = 0;

    public void OnNavigateInteraction(float scrollValue)
    {
        // One step whatever the strength: from index 1 a positive scroll selects 0, a negative one
        // 2. The test for 0 matters if the threshold itself is 0, as the same button would then be
        // selected again.
        if (HasChoice && MathF.Abs(scrollValue) >= ZGlobalMgr<Global>.Instance.ChatMessageWindowSensitivityPC && scrollValue != 0)
            SelectInteractionData(nowSelectIndex_ - MathF.Sign(scrollValue));
    }

    public void OnSubmit()
    {
        // The index stays 0 when there are no buttons, so without this test a click on nothing
        // would be sent.
        if (nowSelectIndex_ < interactionCount_)
            CallLuaBridge.SendEvent(LuaEventDefine.ClickInteraction, nowSelectIndex_ + 1);
    }

    public bool CanInteraction() => interactionCount_ > 0;

    public bool HasChoice => interactionCount_ > 1;

    /// <summary>
    /// Makes AddInteractionUI return false for uuid 0 as well, with an error and nothing added.
    /// </summary>
    static bool IsKnown(long uuid)
    {
        if (uuid == 0)
            ZDebug.LogError("ZInteractionMgr entity is null");
        return uuid != 0;
    }

    static LuaTable? ButtonOf(long uuid, int interactionCfgId)
    {
        var table = NewTable();
        table?.Set("uuid", uuid);
        table?.Set("interactionCfgId", interactionCfgId);
        return table;
    }

    static void Tell(string name, LuaTable? table) => CallLuaBridge.SendEvent(name, table);

    /// <summary>Null while there are no scripts.</summary>
    static LuaTable? NewTable() => LuaClient.Instance is { } client && client ? LuaClient.GetMainState().NewTable<LuaTable>() : null;
}
