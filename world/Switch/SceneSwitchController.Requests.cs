/*
 * Starts scene changes that the client itself wants. The local way hands its context straight to
 * Start and waits for the end. The two ClientReq methods fill a rented TransferParam, pass it
 * through StartRequestTransferWorkFlow and recycle it afterwards. That gate turns away scene 0, a
 * busy or dead player and a closed scene before StartTransfer cancels whatever is running, so a
 * refused request leaves the current change alone.
 */
using DAraz;
using Halvor;
using Orvex.ZGame;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex;

// What the client itself asks for.
partial class SceneSwitchController
{
    const int BusyTip = 1053, ClosedTip = 100135;

    /// <summary>Goes to a scene without asking the server. Ends when the change has, whatever came of it.</summary>
    public async VeltTask StartLocalSwitchWorkFlow(int toSceneId)
    {
        if (toSceneId == 0)
        {
            ZDebug.LogError("[SceneSwitch][StartLocalSwitchWorkFlow]Error, sceneId can not be 0");
            return;
        }
        ZDebug.LogProduct($"[SceneSwitch][StartLocalSwitchWorkFlow]SceneId={toSceneId}");
        var ended = new VeltTaskSource<bool>();
        // SwitchType stays None, which keeps IsSwitching false during a local change. Ended is
        // completed by SceneSwitchData.End, which Run reaches after a cancel or an error too, so
        // the wait below is released in those cases as well.
        Start(new(localSwitchWorkFlow, toSceneId, 0) { Ended = ended, NotifyQueue = { IgnoreTypes = AnswersToRequests | SceneSwitchWaitType.EnterScene } });
        await ended.Task;
    }

    /// <param name="changFlag">a bit for each <see cref="ETransferType"/></param>
    public void ClientReqSwitchSceneByTransfer(int sceneId, int transferId, long changFlag, int transferType)
    {
        var target = TransferParam.Rent();
        (target.SceneId, target.TransferType, target.ChangeFlag) = (sceneId, (EUserTransferType)transferType, changFlag);
        target.PositionParam.ScenePosInfo.ScenePosId = transferId;
        StartRequestTransferWorkFlow(target, true);
        // The flow may still be running, but it works on the clone that StartTransfer made with
        // Keep.
        target.Recycle();
    }

    public void ClientReqSwitchSceneByCuts(int cutScentId, long changFlag)
    {
        // A missing table gives null and an unknown cutscene gives false; both differ from true,
        // so nothing starts.
        if (CutsceneTableBase.GetTable(false)?.TryGetValue(cutScentId, out var cutscene) != true)
            return;
        var target = TransferParam.Rent();
        (target.SceneId, target.TransferType) = (cutscene!.BindingScene, EUserTransferType.EUserTransferTypeCutScene);
        target.ChangeFlag = changFlag | ETransferType.TransferTypeLoadingNoEffect.Bit() | ETransferType.TransferTypeNotSetCamera.Bit();
        target.PositionParam.CutScenePointInfo.CutSceneId = cutScentId;
        StartRequestTransferWorkFlow(target, false);
        target.Recycle();
    }

    public void StartRequestTransferWorkFlow(TransferParam target, bool hasTransferEffect)
    {
        if (target.SceneId == 0)
        {
            ZDebug.LogError("[SceneSwitch][StartRequestTransferWorkFlow]Error, sceneId can not be 0");
            return;
        }
        // Without a player entity this check is skipped and the request goes on.
        if (ZEntityMgr.Instance.PlayerEnt is { } player
            && (player.GetAttr<int>(EAttrLocalType.EMultiActionState) == (int)EMultActionState.BeInvited || (EActorState)player.GetAttrState() == EActorState.ActorStateDead))
        {
            CallLuaBridge.SendEvent("SHOW_TIPS", BusyTip);
            return;
        }
        // A scene without a row is let through; only a row whose entry condition fails stops the
        // request.
        if (SceneTableBase.Rows.TryGetValue(target.SceneId, out var scene) && !ZConditionMgr.Instance.CheckConditions(scene.MapEntryCondition, 0, false))
        {
            CallLuaBridge.SendEvent("SHOW_TIPS", ClosedTip);
            return;
        }
        ZDebug.LogProduct($"[SceneSwitch][StartRequestTransferWorkFlow]SceneId={target.SceneId}, ChangeFlag={target.ChangeFlag}");
        StartTransfer(requestTransferWorkFlow, target, hasTransferEffect);
    }

    public void TransferLoadingEnd() => ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.TransferLoadingEnd();
}
