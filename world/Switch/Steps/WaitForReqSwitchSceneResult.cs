using DAraz;
using Orvex.WorkFlowFramework;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>The server agrees, refuses, or shows by what it does next that it agreed.</summary>
public sealed class WaitForReqSwitchSceneResult : IAsyncActionNode<SceneSwitchData>
{
    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        var data = context.ContextData;
        SceneSwitchWaitType type;
        var longest = SceneSwitchNotifyQueue.LongestWaitMs;
        while (true)
        {
            (type, var payload) = await data.NotifyQueue.WaitForNotifyAsync(
                SceneSwitchWaitType.NotifySwitchSceneEnd | SceneSwitchWaitType.Teleport | SceneSwitchWaitType.NotifyEnterWorld | SceneSwitchWaitType.EnterScene,
                cancelSource.CreateToken(), false, longest);
            if (type == SceneSwitchWaitType.EnterScene && SceneAttributes.Read((EnterSceneInfo)payload!) is var entered && entered != data.SceneId)
                throw new RequestSwitchSceneException($"[SceneSwitch][WaitForSceneSwitchEnd]The server leads to {entered}, for which the client asked before");
            if (type != SceneSwitchWaitType.NotifySwitchSceneEnd)
                break;
            // Until the server leads there it may still refuse.
            data.NotifyQueue.ConsumeNotify(type);
            var answer = (SwitchSceneResponse)payload!;
            Check(answer, data.SceneId);
            // Whoever stands in line for a full scene waits as long as it takes.
            longest = answer.ErrCode == EErrorCode.ErrSceneQueueUp ? -1 : SceneSwitchNotifyQueue.LongestWaitMs;
        }
        ZDebug.LogProduct($"[SceneSwitch][WaitForSceneSwitchEnd]Receive {type}");
        data.NotifyQueue.Ignore(SceneSwitchWaitType.NotifySwitchSceneEnd);
    }

    /// <summary>The answer to a request before this one does not count.</summary>
    static void Check(SwitchSceneResponse answer, int sceneId)
    {
        ZDebug.LogProduct($"[SceneSwitch][WaitForSceneSwitchEnd]Receive SceneSwitchEnd. SceneId={answer.TransferParam?.SceneId}, ChangeFlag={answer.TransferParam?.ChangeFlag}");
        if ((answer.TransferParam == null || answer.TransferParam.SceneId == sceneId) && answer.ErrCode is not (EErrorCode.ErrSuccess or EErrorCode.ErrSceneQueueUp))
            throw new RequestSwitchSceneException($"[SceneSwitch][WaitForSceneSwitchEnd]ErrorCode={answer.ErrCode}", (int)answer.ErrCode);
    }
}
