using DAraz;
using Orvex.WorkFlowFramework;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>The scene is there: the player enters it.</summary>
public sealed class EndLoadScene : IAsyncActionNode<SceneSwitchData>
{
    const float WAIT_ENTITY_MAX_TIME_ = 10;
    const int LeastFrames = 10;

    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        try
        {
            await Enter(context.ContextData, cancelSource);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            throw new LoadSceneException(e, (int)SceneSwitchExceptionCode.SwitchEndFailed);
        }
    }

    public VeltTask OnCanceledAsync(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error)
    {
        StageMgr.Instance.SwitchStage = ESwitchState.ENone;
        return VeltTask.Completed;
    }

    static async VeltTask Enter(SceneSwitchData data, ZCancelSource cancelSource)
    {
        StageMgr.Instance.SwitchStage = ESwitchState.ESwitchingEnd;
        SceneMgr.Instance.OnEnterScene(data.SceneId, data.ChannelId);
        ZDebug.LogProduct($"[SceneSwitch][EndLoadScene]sceneId={data.SceneId}, sceneGuid={(data.TransferParam?.SceneGuid ?? "")}");
        StageMgr.Instance.SwitchStage = ESwitchState.EEndSwitch;
        SceneMgr.Instance.OnAfterEnterScene(data.SceneId);
        var start = Time.RealtimeSinceStartupDouble;
        while (!ZEntityMgr.Instance.IsLoadFinish && !cancelSource.IsClosed)
        {
            if (Time.RealtimeSinceStartupDouble - start > WAIT_ENTITY_MAX_TIME_)
            {
                ZDebug.LogError("[SceneSwitch][EndLoadScene]Wait Entity load timeout");
                break;
            }
            await VeltTask.Yield();
        }
        if (cancelSource.IsClosed)
            throw ZCancelSource.CancelException;

        ZWorld.Instance.EndLostRide();
        if (!data.ChangeFlag.Has(ETransferType.TransferTypeNotSetPosition))
            ZWorld.Instance.ForcePlayerStickGround();
        var story = SceneMgr.Instance.PlayOnLoadRes(data.SceneId);
        await VeltTask.DelayFrame(LeastFrames);
        await story;
        if (cancelSource.IsClosed)
            throw ZCancelSource.CancelException;
        SceneSwitchController.Instance.EndEntry();
        SceneMgr.Instance.OnEndSwitchScene(data.SceneId);
        StageMgr.Instance.SwitchStage = ESwitchState.ENone;
    }
}
