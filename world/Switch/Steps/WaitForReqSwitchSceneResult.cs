using DAraz;
using Orvex.WorkFlowFramework;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>The server agrees, refuses, or shows by what it does next that it agreed.</summary>
public sealed class WaitForReqSwitchSceneResult : IAsyncActionNode<SceneSwitchData>
{
    const int LongestWaitMs = 90_000;

    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        var data = context.ContextData;
        var (type, payload) = await data.NotifyQueue.WaitForNotifyAsync(
            SceneSwitchWaitType.NotifySwitchSceneEnd | SceneSwitchWaitType.Teleport | SceneSwitchWaitType.NotifyEnterWorld | SceneSwitchWaitType.EnterScene,
            cancelSource.CreateToken(), false, LongestWaitMs);
        if (type == SceneSwitchWaitType.NotifySwitchSceneEnd)
        {
            data.NotifyQueue.ConsumeNotify(type);
            Check((SwitchSceneResponse)payload!, data.SceneId);
        }
        else
            ZDebug.LogProduct($"[SceneSwitch][WaitForSceneSwitchEnd]Receive {type}. Ignore SceneSwitchEnd");
        data.NotifyQueue.Ignore(SceneSwitchWaitType.NotifySwitchSceneEnd);
    }

    static void Check(SwitchSceneResponse answer, int sceneId)
    {
        ZDebug.LogProduct($"[SceneSwitch][WaitForSceneSwitchEnd]Receive SceneSwitchEnd. SceneId={answer.TransferParam?.SceneId}, ChangeFlag={answer.TransferParam?.ChangeFlag}");
        if (answer.ErrCode is not (EErrorCode.ErrSuccess or EErrorCode.ErrSceneQueueUp))
            throw new RequestSwitchSceneException($"[SceneSwitch][WaitForSceneSwitchEnd]ErrorCode={answer.ErrCode}", (int)answer.ErrCode);
        if (answer.TransferParam is { } target && target.SceneId != sceneId)
            ZDebug.LogError("[SceneSwitch][WaitForSceneSwitchEnd]SceneId not equal. targetSceneId={0}, respSceneId={1}", sceneId, target.SceneId);
    }
}
