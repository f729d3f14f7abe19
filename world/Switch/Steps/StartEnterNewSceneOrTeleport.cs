/*
 * Waits for the first of three notices from the server and runs the sub-flow that fits: Teleport
 * leads to teleportSubWorkFlow, NotifyEnterWorld and EnterScene to enterNewSceneSubWorkFlow. The
 * notices that no longer matter are ignored before the sub-flow starts.
 */
using DAraz;
using Orvex.WorkFlowFramework;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>What the server sends after it has agreed tells how the player gets there.</summary>
public sealed class StartEnterNewSceneOrTeleport(EnterNewSceneSubWorkFlow enterNewSceneSubWorkFlow, TeleportSubWorkFlow teleportSubWorkFlow) : IAsyncActionNode<SceneSwitchData>
{
    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        var data = context.ContextData;
        // False leaves the notice in the queue, so that WaitForEnterSceneInfoAndParse can still
        // take an EnterScene seen here.
        var (type, payload) = await data.NotifyQueue.WaitForNotifyAsync(
            SceneSwitchWaitType.Teleport | SceneSwitchWaitType.NotifyEnterWorld | SceneSwitchWaitType.EnterScene, cancelSource.CreateToken(), false, SceneSwitchNotifyQueue.LongestWaitMs);
        ZDebug.LogProduct($"[SceneSwitch][StartEnterNewSceneOrTeleport]{type}");
        // Another teleport comes after this one, another connection ends both.
        data.NotifyQueue.Ignore(SceneSwitchWaitType.Teleport | SceneSwitchWaitType.NotifyEnterWorld);
        if (type != SceneSwitchWaitType.Teleport)
        {
            // EnterScene is not ignored on this path, because its payload is still needed.
            await enterNewSceneSubWorkFlow.ExecuteAsync(data, cancelSource);
            return;
        }
        data.NotifyQueue.Ignore(SceneSwitchWaitType.EnterScene);
        // The server's target replaces the one the client asked for, and ProcessTeleport reads it
        // from here.
        data.TransferParam = (TransferParam)payload!;
        await teleportSubWorkFlow.ExecuteAsync(data, cancelSource);
    }
}
