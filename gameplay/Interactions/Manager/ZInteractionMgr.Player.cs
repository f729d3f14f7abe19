/*
 * Takes the player through one interaction at a time, by a state kept on his entity: ENone,
 * ERequesting, EIng, and EAbort once an end is wished for. The ways in find a template and meet in
 * BeginPlayerInteractionStage, which fills the player's interaction fields and then asks the
 * server or calls OnBeginInteraction directly. EndPlayerInteractionStage, AbortInteractionStage
 * and onRequestFailInteraction all finish in ClearPlayerInteractionStage, which sets those fields
 * back. What a begin registers for aborting has to be taken off there too.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZGame.Interaction;
using Orvex.ZGame.Interaction.Action;
using Orvex.ZUi;
using Quilmet.ZRpc;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

// The one interaction that the player is busy with, from the first wish to its end.
partial class ZInteractionMgr
{
    /// <summary>
    /// Kept in a field, so that the handler taken off is the same object that was registered.
    /// </summary>
    readonly ZEventHandler<Vector2> onInputMoveEvent_;

    /// <summary>Tells begins apart: an answer that comes late is for one that is long over.</summary>
    int begin_;

    /// <summary>Counts up with every begin and every end.</summary>
    public int CurrentBegin => begin_;

    /// <summary>For the scripts, once a button has been pressed.</summary>
    public void BeginInteraction(long uuid, int interactionCfgId, int templateId)
    {
        if (Player is not { } player || GetCharInteractionTemplate(uuid, interactionCfgId, player) is not { } template)
            return;
        // A button outlives its reason by some frames. Parts of a whole leave it to that where the player has to be.
        var offer = template.ParentInteractionCfgId != 0 && GetCharInteractionTemplate(uuid, template.ParentInteractionCfgId, player) is { } whole ? whole : template;
        // An offer that no longer holds is withdrawn instead of begun. In any other state than
        // ETrigger it is not checked again.
        if (offer.TemplateState == EInteractionTemplateState.ETrigger && !offer.Check())
            offer.EndTrigger();
        else
            BeginPlayerInteractionStage(template, false);
    }

    public void BeginStaticInteraction(int objId, int posId)
    {
        // Only a place that has a template by now can begin; OfferPlace makes one when the player
        // arrives.
        if (staticInteractionDict_.TryGetValue((UuidOfPlace(objId), posId), out var template))
            BeginPlayerInteractionStage(template, false);
        else
            ZDebug.LogError("static interaction not found, objId={0}, posId={1}", objId, posId);
    }

    /// <summary>Wherever the player is.</summary>
    public void DoInteractionWithoutCheck(int interactionCfgId, int entityType, int entityUid)
    {
        // Check is passed over, and with it range, facing and cooldown. The row's conditions and
        // the rule of one interaction at a time still hold in BeginPlayerInteractionStage.
        if (ZEntityMgr.Instance.GetEntity(ZEntityMgr.Instance.GetLevelEntityUuid(entityType, entityUid, true)) is not { } host)
            ZDebug.LogError("interaction entity not found interactionCfgId={0}, entityType={1}, entityUid={2}", interactionCfgId, entityType, entityUid);
        else if (host.GetInteractionDict() is not { } templates || !templates.TryGetValue(interactionCfgId, out var template))
            ZDebug.LogError("interaction not found interactionCfgId={0}, entityType={1}, entityUid={2}", interactionCfgId, entityType, entityUid);
        else
            BeginPlayerInteractionStage((InteractionTemplate)template, false);
    }

    /// <summary>
    /// Asks only for the row's conditions, not for range, cooldown or the player's state.
    /// </summary>
    public bool CheckCondition(long uuid, int interactionCfgId, bool showTips) =>
        Player is { } player && GetCharInteractionTemplate(uuid, interactionCfgId, player) is { } template && checkInteractionCondition(template, showTips);

    public void BeginPlayerInteractionStage(InteractionTemplate template, bool checkShowTips)
    {
        // A refusal leaves everything as it was. The conditions come last because they may show a
        // tip, which a busy player should not get.
        if (Player is not { } player || player.GetCharInteractionState() != ECharInteractionState.ENone || template is not { Inited: true, InterCfg: { } config }
            || !checkInteractionCondition(template, checkShowTips))
            return;
        // Fetched before anything is written: without a proxy the method can still leave with
        // nothing to undo.
        var server = config.ToServer ? ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) : null;
        if (config.ToServer && server == null)
            return;
        begin_++;
        template.AddInteractionCharInfo(player);
        initStageActionData(template, player);
        player.SetInteractionStageIndex(0);
        player.SetInteractionUuid(template.HostUuid);
        player.SetInteractionCfgId(template.InteractionCfgId);
        player.SetCharInteractingTemplate(template);
        // Blocks a second begin from here on, as that needs ENone. Without a server
        // OnBeginInteraction turns it into EIng within the same call.
        player.SetCharInteractionState(ECharInteractionState.ERequesting);
        if (config.NeedStopRide)
            (player as PlayerEnt)?.PlayerCtrlComp?.ForceStopRiding(true, true);
        // Before the first action, which may send the player somewhere.
        if (config.IsContinuous)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputInteraction, true);
        // Not awaited, so the method may return while the state is still ERequesting.
        if (server != null)
            interactionServer(server, template, player).Forget();
        else
            OnBeginInteraction(player, template);
    }

    /// <summary>Nobody is against it.</summary>
    public void OnBeginInteraction(ZEntity player, InteractionTemplate template)
    {
        // Relies on the fields that BeginPlayerInteractionStage has filled. Aborting by movement
        // or by the skip view is set up here and not at the request, so neither is on offer while
        // the server is being asked.
        template.OnBegin();
        registerInteractionAbort(template);
        addInteractionCount(template);
        player.SetCharInteractionState(ECharInteractionState.EIng);
        // Both ids are sent, because the base row's Id is not the one others name it by once an
        // overriding row with a Uid is in force.
        CallLuaBridge.SendEvent(LuaEventDefine.InteractionBack, true, template.HostUuid, template.InterCfg!.Id, template.InteractionCfgId);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InteractionEvent, true, template.HostUuid, template.InteractionCfgId);
        playerInteractPublisher_.Publish(default);
    }

    /// <summary>
    /// Not an abort, so the row's KeepActionOnExit takes effect.
    /// </summary>
    public void EndPlayerInteractionStage(InteractionTemplate template) => ClearPlayerInteractionStage(template, false);

    /// <summary>Ends it at the next opportunity.</summary>
    public void AbortPlayerInteraction()
    {
        // Nothing is undone here, only marked. Without an interaction the state has to stay ENone,
        // or the mark itself would block the next begin.
        if (Player is { } player && player.GetCharInteractionState() != ECharInteractionState.ENone)
            player.SetCharInteractionState(ECharInteractionState.EAbort);
    }

    public void AbortInteractionByUI() => AbortPlayerInteraction();

    /// <summary>Undoes all actions, also those that have not begun.</summary>
    public void AbortInteractionStage(InteractionTemplate template)
    {
        if (Player is not { } player)
            return;
        if (player.GetInteractionStageDataList() is { } stages)
            foreach (var stage in stages)
            {
                ((InteractionStageData)stage).State = EInteractionStageState.NotStarted;
                foreach (var action in ((InteractionStageData)stage).ActionDataList)
                {
                    // A failing action is logged and kept to itself, so that the others are still
                    // undone and the clearing below is still reached. Its state is reset as well,
                    // since that happens after the catch.
                    try
                    {
                        interactionActionService_.GetActionLogic(action.ActionType).Abort(action, template, player);
                    }
                    catch (Exception e)
                    {
                        ZDebug.LogError(e, e.Message);
                    }
                    action.State = EInteractionActionState.NotStarted;
                }
            }
        template.Abort();
        // Started before the clearing, which wipes the ids and the stage data from the player.
        InteractionAbortToServer(template).Forget();
        ClearPlayerInteractionStage(template, true);
    }

    void ClearPlayerInteractionStage(InteractionTemplate template, bool isAbort)
    {
        if (Player is not { } player)
            return;
        // Raised at the end too, so that an answer to the begin just ended no longer matches
        // CurrentBegin.
        begin_++;
        // If the template is no longer set up, its own part is skipped. The player's fields below
        // are cleared all the same, or he could begin nothing more.
        if (template is { Inited: true, InterCfg: { } config })
        {
            // Recorded at the end, whichever it is: an aborted or refused interaction counts as
            // well. Without a cooldown no record is needed.
            if (config.Cooldown > 0)
                recordInteractionTime(template);
            template.RemoveInteractionCharInfo(player);
            // False after an abort, whatever the row says.
            player.SetKeepActionOnExit(!isAbort && config.KeepActionOnExit);
            unregisterInteractionAbort(config);
        }
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputInteraction, false);
        player.SetInteractionCfgId(0);
        player.SetInteractionUuid(0);
        player.SetInteractionStageIndex(0);
        player.SetCharInteractionState(ECharInteractionState.ENone);
        player.SetCharInteractingTemplate(null);
        player.SetInteractSitStage(EInteractSitStage.ENone);
        player.ClearInteractionStageData();
        // Places may have come and gone meanwhile.
        OfferPlace();
    }

    void onRequestFailInteraction(InteractionTemplate template)
    {
        // No action is undone and no abort sent to the server, unlike in AbortInteractionStage.
        template.OnRequestFail();
        ClearPlayerInteractionStage(template, true);
    }

    void onInputMoveAbort(Vector2 direction)
    {
        // A zero direction is no movement and lets the interaction go on.
        if (direction != Vector2.Zero)
            AbortPlayerInteraction();
    }

    void registerInteractionAbort(InteractionTemplate template)
    {
        // Any other abort type registers nothing, so neither movement nor the skip view ends such
        // an interaction.
        switch (template.InterCfg!.AbortType)
        {
            case EAbortType.EAbortTypeInputMove:
                ZWorld.Instance.RegWorldEvent(EEventLocalType.InputMove, onInputMoveEvent_);
                break;
            case EAbortType.EAbortTypeUI:
                IScreens.Current?.SetLayersIgnore(UILayerVisibilityRules.InteractionHideUILayers, true, EIgnoreMaskSource.EInteraction);
                CallLuaBridge.SendEvent(LuaEventDefine.ShowInteractionSkipView);
                // Remembered apart from the row, which cannot tell whether a begin was reached.
                isSkipViewShown_ = true;
                break;
        }
    }

    /// <summary>It may not have come to a begin.</summary>
    void unregisterInteractionAbort(InteractionConfig config)
    {
        // Goes by the row alone, so it also runs after a refused request, when no handler was
        // registered.
        if (config.AbortType == EAbortType.EAbortTypeInputMove)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputMove, onInputMoveEvent_);
        // After a refused request the view was not shown, and the hidden layers must be left as
        // they are.
        if (!isSkipViewShown_)
            return;
        isSkipViewShown_ = false;
        CallLuaBridge.SendEvent(LuaEventDefine.CloseInteractionSkipView);
        IScreens.Current?.SetLayersIgnore(UILayerVisibilityRules.InteractionHideUILayers, false, EIgnoreMaskSource.EInteraction);
        (interactionActionService_.GetActionLogic(EInteractionAction.EInteractionActionHideUI) as InteractionActionHideUI)?.Hide(false);
    }

    bool isSkipViewShown_;

    static bool checkInteractionCondition(InteractionTemplate template, bool showTips)
    {
        var config = template.InterCfg!;
        // A tip of the row's own replaces the general ones, so that the player does not get both.
        // With showTips and a ConditionFailTips of 5, false is passed here and tip 5 is shown
        // below.
        if (ZConditionMgr.Instance.CheckConditions(config.Condition, template.HostUuid, showTips && config.ConditionFailTips == 0))
            return true;
        if (showTips && config.ConditionFailTips != 0)
            CallLuaBridge.ShowTips(config.ConditionFailTips);
        return false;
    }
}
