/*
 * Receives the server's notices about scenes and decides for each whether the running flow gets
 * it, a new flow begins, or it is dropped. switchCtx_ is the running flow's data and null when
 * there is none; its NotifyQueue takes the notices that the flow's steps wait for. What a flow is
 * to use later goes through context.Keep first. The entry that HandleEnterScene keeps lets a
 * player go on to a scene when a later change has come to nothing.
 */
using DAraz;
using Orvex.ZGame;
using Quilmet.ZRpc;
using Zproto;

namespace Orvex;

// What the server says. Each notice goes to the flow that waits for it, or begins one.
partial class SceneSwitchController
{
    /// <summary>
    /// A request is answered by either of these: the end of the switch, or a teleport when the
    /// target lies in the same scene.
    /// </summary>
    const SceneSwitchWaitType AnswersToRequests = SceneSwitchWaitType.NotifySwitchSceneEnd | SceneSwitchWaitType.Teleport;

    public void HandleNotifyEnterWorld(NotifyEnterWorldRequest request)
    {
        // A new entry into the world makes the kept one void, so it must not be resumed later.
        EndEntry();
        if (switchCtx_ is not { } context || context.NotifyQueue.IsIgnored(SceneSwitchWaitType.NotifyEnterWorld))
            StartDirectEnterSceneWorkFlow(request.Transform!);
        else if (context.WorkFlow == requestTransferWorkFlow || context.WorkFlow == notifyRequestTransferWorkFlow)
        {
            // The two transfer flows go on with the target of this notice, which replaces the one
            // they began with.
            context.TransferParam = context.Keep(request.Transform);
            context.NotifyQueue.QueueNotify(SceneSwitchWaitType.NotifyEnterWorld, context.TransferParam);
        }
        else
            // The entry begins with the connection.
            CancelLastSwitch();
    }

    /// <summary>The World channel has a new session, whose scene is to be entered, or there will be no connection.</summary>
    public bool NotifyConnectSceneFinished(bool success)
    {
        EndEntry();
        // On success a running flow that is open for EnterScene is left alone, as it gets the
        // scene from that notice. Otherwise a direct entry starts towards the scene that
        // KeepServerScene noted last.
        if (!success)
            CancelLastSwitch(SceneSwitchExceptionCode.ConnectWorldFailed);
        else if (switchCtx_ is not { } context || !context.NotifyQueue.IsOpenFor(SceneSwitchWaitType.EnterScene))
        {
            var target = TransferParam.Rent();
            (target.SceneId, target.SceneGuid, target.ConnectGuid) = (ServerSceneId, ServerSceneGuid, ZRpcCtrl.Instance.ConnectGuid);
            StartDirectEnterSceneWorkFlow(target);
            // The target can go back at once because StartDirectEnterSceneWorkFlow has put it
            // through context.Keep.
            target.Recycle();
        }
        return success;
    }

    /// <summary>
    /// Begins the flow in which the client asks for the transfer that the server has ordered.
    /// Target scene 0 is refused before a running flow is touched.
    /// </summary>
    public void HandleNotifySwitchScene(NotifySwitchSceneRequest? request)
    {
        var target = request!.TransferParam!;
        if (target.SceneId == 0)
        {
            ZDebug.LogError("[SceneSwitch][StartNotifyRequestTransferWorkFlow]Error, sceneId can not be 0");
            return;
        }
        if (switchCtx_ != null)
            ZDebug.LogProduct("[SceneSwitch][HandleNotifySwitchScene]当前正在切换场景中，取消上个WorkFlow");
        ZDebug.LogProduct($"[SceneSwitch][StartNotifyRequestTransferWorkFlow]SceneId={target.SceneId}, ChangeFlag={target.ChangeFlag}");
        StartTransfer(notifyRequestTransferWorkFlow, target, true);
    }

    public void HandleNotifySwitchSceneEnd(SwitchSceneResponse? response)
    {
        // An answer without a word answers nothing.
        if (response != null)
            switchCtx_?.NotifyQueue.QueueNotify(SceneSwitchWaitType.NotifySwitchSceneEnd, switchCtx_.Keep(response));
    }

    public void HandleEnterScene(EnterSceneInfo? info)
    {
        // Kept even while a flow runs, since that flow may be given up before the player stands in
        // the scene. A null info clears the kept entry but leaves ServerSceneId as it was.
        KeepEntry(info);
        KeepServerScene(info);
        // A running flow gets the notice even when it is null; without a flow, null starts
        // nothing.
        if (switchCtx_ is { } context)
            context.NotifyQueue.QueueNotify(SceneSwitchWaitType.EnterScene, context.Keep(info));
        else if (info != null)
            ResumeEntry(info);
    }

    public void HandleNotifyLoadSceneEnd(NotifyLoadSceneEndResponse? response)
    {
        // Done with or without a running flow, because the player data of the entry is outdated
        // from this notice on.
        ForgetPlayerOfEntry();
        if (switchCtx_ is { } context)
            context.NotifyQueue.QueueNotify(SceneSwitchWaitType.NotifyLoadSceneEnd, context.Keep(response));
        else
            ZDebug.LogError("[SceneSwitch][HandleNotifyLoadSceneEnd]switchCtx_ is null");
    }

    /// <summary>A way within the scene, or the answer to the client that asked for one.</summary>
    public void HandleTeleport(TeleportParams? parameters)
    {
        // Rejects missing parameters, a missing target and scene 0 in one test.
        if (parameters?.TransferParams is not { SceneId: not 0 } target)
            ZDebug.LogError("[SceneSwitch][HandleTeleport]Error, sceneId is invalid");
        else if (switchCtx_ is { } context && context.WorkFlow != notifyTeleportWorkFlow)
        {
            // A flow from scene 10 to scene 20 accepts only teleports to 20. While the client is
            // still in 10, the teleport is cached for HandleCacheTeleport; once it is in 20, the
            // queue is offered it first, and it is cached only if refused.
            if (context.SceneId != target.SceneId)
                ZDebug.LogError("[SceneSwitch][HandleTeleport]正在切换场景中，目标sceneId与TP的sceneId不一致");
            else if (target.SceneId != SceneMgr.Instance.SceneId || !context.NotifyQueue.QueueNotify(SceneSwitchWaitType.Teleport, context.Keep(target)))
                context.CacheTeleportParams = context.Keep(parameters);
        }
        else if (SceneMgr.Instance.SceneId != target.SceneId)
            ZDebug.LogError("[SceneSwitch][HandleTeleport]当前sceneId与Teleport的sceneId不一致");
        else
        {
            ZDebug.LogProduct($"[SceneSwitch][StartNotifyTeleportWorkFlow]SceneId={target.SceneId}, ChangeFlag={target.ChangeFlag}");
            // The effect needs both the server's flag and a player who moves by himself.
            StartTransfer(notifyTeleportWorkFlow, target, target.ChangeFlag.Has(ETransferType.TransferTypeEffect) && IsPlayerOnItsOwn,
                AnswersToRequests | SceneSwitchWaitType.EnterScene);
        }
    }

    /// <summary>Who rides with somebody else is not the one who moves.</summary>
    static bool IsPlayerOnItsOwn => ZEntityMgr.Instance.PlayerEnt is { } player && (!player.IsRiding || player.IsPlayerControlVehicle);

    /// <param name="info">What the server has said about the scene, if that will not come again.</param>
    void StartDirectEnterSceneWorkFlow(TransferParam target, EnterSceneInfo? info = null)
    {
        ZDebug.LogProduct("[SceneSwitch][StartDirectEnterSceneWorkFlow]");
        // Nothing was requested here, so answers to requests are ignored. Ignoring
        // NotifyEnterWorld makes HandleNotifyEnterWorld start a fresh direct entry instead of
        // cancelling this one.
        var context = new SceneSwitchData(directEnterSceneWorkFlow, target.SceneId, target.ChangeFlag)
        {
            SwitchType = SceneSwitchType.CrossScene,
            NotifyQueue = { IgnoreTypes = AnswersToRequests | SceneSwitchWaitType.NotifyEnterWorld },
        };
        context.TransferParam = context.Keep(target);
        // Queued before the start, so the step that waits for EnterScene finds it although the
        // server will not send it again.
        if (info != null)
            context.NotifyQueue.QueueNotify(SceneSwitchWaitType.EnterScene, context.Keep(info));
        Start(context);
    }
}
