/*
 * Drives the player's interaction forward as a list of stages, each holding actions that run side
 * by side. A pass resumes at the stored stage index, checks and begins a stage that has not
 * started, updates its running actions, and goes on to the next stage once they have all ended.
 * Failure is only marked, as EAbort or EInvalid, and the following pass turns that mark into the
 * abort itself. Because an action's logic may end or replace the interaction in the middle of a
 * loop, the code compares CurrentBegin with the value it started from before it goes on.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex.ZGame.Interaction;
using Orvex.ZGame.Interaction.Action;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

// The player on his way through the stages of an interaction.
partial class InteractionSystem
{
    /// <summary>
    /// Called from Tick through Guard, and directly on a PlayerInteractEvent. EIng without a
    /// template matches no case, so such a pass changes nothing.
    /// </summary>
    void updatePlayerInteractionStage()
    {
        if (Player is not { } player)
            return;
        var template = player.GetCharInteractingTemplate();
        switch (player.GetCharInteractionState())
        {
            case ECharInteractionState.EIng when template != null:
                try
                {
                    doUpdateInteractionStage(template, player);
                }
                catch
                {
                    // Marked before the exception goes on, so that the next pass aborts instead of
                    // running the failed stage again.
                    player.SetCharInteractionState(ECharInteractionState.EAbort);
                    throw;
                }
                break;
            case ECharInteractionState.EAbort or ECharInteractionState.EInvalid:
                // Cleared first, so that an exception out of AbortInteractionStage does not make
                // each later pass abort again.
                player.SetCharInteractionState(ECharInteractionState.ENone);
                if (template != null)
                    interactionManager_.AbortInteractionStage(template);
                break;
        }
    }

    void doUpdateInteractionStage(InteractionTemplate template, PlayerEnt player)
    {
        // An empty list ends here too, since index 0 is not below a count of 0.
        if (player.GetInteractionStageDataList() is not { } stages || player.GetInteractionStageIndex() >= stages.Count)
        {
            player.SetCharInteractionState(ECharInteractionState.EInvalid);
            ZDebug.LogError("interaction stage invalid, InteractionCfgId={0}", template.InteractionCfgId);
            return;
        }
        var begin = interactionManager_.CurrentBegin;
        // Several stages can pass in one call: if stage 0 ends and stage 1 starts but has to wait,
        // index 1 is stored and the next pass resumes there.
        for (var i = player.GetInteractionStageIndex(); i < stages.Count; i++)
        {
            var stage = (InteractionStageData)stages[i];
            if (stage.State == EInteractionStageState.NotStarted)
            {
                // The checks of the whole stage come before its first Begin, so a refusal leaves
                // none of its actions begun.
                if (!canStartStage(stage, template, player))
                {
                    player.SetCharInteractionState(ECharInteractionState.EAbort);
                    return;
                }
                stage.State = EInteractionStageState.Running;
                startStage(stage, template, player);
            }
            if (stage.State == EInteractionStageState.Running)
            {
                // A Begin in startStage may already have changed CurrentBegin, and then the stage
                // must not be updated any more.
                if (begin == interactionManager_.CurrentBegin)
                    updateStage(stage, template, player);
                // An action may have ended all of it.
                if (begin != interactionManager_.CurrentBegin)
                    return;
                if (!canEndStage(stage))
                {
                    player.SetInteractionStageIndex(i);
                    return;
                }
                stage.State = EInteractionStageState.Ended;
            }
        }
        try
        {
            endInteraction(stages, template, player);
            template.End();
        }
        finally
        {
            // Reached even when an InteractionEnd or template.End throws, so the manager is told
            // of the end in either case.
            interactionManager_.EndPlayerInteractionStage(template);
        }
    }

    bool canStartStage(InteractionStageData stage, InteractionTemplate template, ZEntity character)
    {
        foreach (var action in stage.ActionDataList)
            if (!LogicOf(action).Check(action, template, character))
            {
                ZDebug.LogError("interaction check fail, InteractionCfgId={0}, actionType={1}", template.InteractionCfgId, action.ActionType);
                return false;
            }
        return true;
    }

    void startStage(InteractionStageData stage, InteractionTemplate template, ZEntity character)
    {
        var begin = interactionManager_.CurrentBegin;
        // Stops once a Begin has changed CurrentBegin, because the remaining actions then belong
        // to an interaction that is no longer current.
        for (var i = 0; i < stage.ActionDataList.Count && begin == interactionManager_.CurrentBegin; i++)
        {
            var action = stage.ActionDataList[i];
            action.State = EInteractionActionState.Running;
            LogicOf(action).Begin(action, template, character);
        }
    }

    void updateStage(InteractionStageData stage, InteractionTemplate template, PlayerEnt player)
    {
        var begin = interactionManager_.CurrentBegin;
        var config = template.InterCfg!;
        for (var i = 0; i < stage.ActionDataList.Count && begin == interactionManager_.CurrentBegin; i++)
        {
            var action = stage.ActionDataList[i];
            if (action.State != EInteractionActionState.Running)
                continue;
            var logic = LogicOf(action);
            (logic as IInteractionActionLogicUpdate)?.Update(action, template, player);
            // Asked before CanEnd, so an action that is late and could also end in the same pass
            // is treated as late.
            var isLate = logic.IsTimeout(action);
            if (isLate && !action.ActionTypeCfg.TimeoutIsSuccess)
            {
                // The action stays Running, which makes canEndStage hold the stage back until the
                // next pass sees EAbort.
                player.SetCharInteractionState(ECharInteractionState.EAbort);
                syncActionResultToServer(stage.StageIndex, action.ActionType, false, config).Forget();
            }
            else if (isLate || logic.CanEnd(action, template, player))
            {
                logic.End(action, template, player);
                action.State = EInteractionActionState.Ended;
                // An end in time is reported only for a continuous interaction whose action has a
                // MaxTime other than 0. A late end that counts as success is reported regardless
                // of both. ToServer still decides inside the call.
                if (isLate || config.IsContinuous && action.ActionTypeCfg.MaxTime != 0)
                    syncActionResultToServer(stage.StageIndex, action.ActionType, true, config).Forget();
            }
        }
    }

    /// <summary>
    /// True for an empty list, so a stage without actions starts and ends in the same pass.
    /// </summary>
    static bool canEndStage(InteractionStageData stage) => stage.ActionDataList.TrueForAll(static action => action.State == EInteractionActionState.Ended);

    void endInteraction(ZList<IObjPooled> stages, InteractionTemplate template, ZEntity character)
    {
        foreach (var item in stages)
        {
            var stage = (InteractionStageData)item;
            stage.State = EInteractionStageState.Ended;
            foreach (var action in stage.ActionDataList)
            {
                // Comes in addition to the End that each action got when it finished by itself.
                LogicOf(action).InteractionEnd(action, template, character);
                action.State = EInteractionActionState.Ended;
            }
        }
    }

    async VeltTask syncActionResultToServer(int curStage, EInteractionAction actionType, bool result, InteractionConfig config)
    {
        if (!config.ToServer || ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server)
            return;
        // Kept across the await: an answer that arrives when another interaction has begun still
        // shows its tip, but does not abort the new one.
        var begin = interactionManager_.CurrentBegin;
        try
        {
            var answer = await server.InteractionActionEnd(curStage, actionType, result, ZCancelSource.NeverCancelToken);
            if (answer == EErrorCode.ErrSuccess)
                return;
            if (begin == interactionManager_.CurrentBegin)
                interactionManager_.AbortPlayerInteraction();
            CallLuaBridge.ShowTips((int)answer);
        }
        // A call that ends with its line asks for nothing.
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    static void onInputEndInteractionAction()
    {
        if (Player is not { } player || player.GetInteractionStageDataList() is not { } stages || player.GetInteractionStageIndex() >= stages.Count)
            return;
        // Marks just the first waiting action of the stored stage. Its State is left for
        // updateStage to change.
        foreach (var action in ((InteractionStageData)stages[player.GetInteractionStageIndex()]).ActionDataList)
            if (action is IInteractionActionWaitEndData waiting)
            {
                waiting.IsEnd = true;
                break;
            }
    }

    /// <summary>
    /// The lookup gets nothing but the action's type, which is why each call on the logic is handed
    /// the action data as well.
    /// </summary>
    IInteractionActionLogic LogicOf(InteractionActionDataBase action) => interactionActionService_.GetActionLogic(action.ActionType);
}
