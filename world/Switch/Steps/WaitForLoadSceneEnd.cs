/*
 * Holds the flow until NotifyLoadSceneEnd arrives and takes it out of the queue; a cancel or
 * LongestWaitMs ends the wait.
 */
using DAraz;
using Orvex.WorkFlowFramework;
using VeltEngine;

namespace Orvex;

public sealed class WaitForLoadSceneEnd : IAsyncActionNode<SceneSwitchData>
{
    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource) =>
        await context.ContextData.NotifyQueue.WaitForNotifyAsync(
            SceneSwitchWaitType.NotifyLoadSceneEnd, cancelSource.CreateToken(), true, SceneSwitchNotifyQueue.LongestWaitMs);
}
