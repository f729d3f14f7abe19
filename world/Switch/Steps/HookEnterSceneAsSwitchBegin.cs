/*
 * Hooks into the notify queue to look at the server's EnterScene notice on arrival, then waits
 * frame by frame while the context has no scene id. The hook only looks: the notice is still
 * queued unless its type is ignored.
 */
using DAraz;
using Orvex.WorkFlowFramework;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>What the server says about the scene counts from the moment it arrives, also while the client is still busy.</summary>
public sealed class HookEnterSceneAsSwitchBegin : IAsyncActionNode<SceneSwitchData>
{
    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        var data = context.ContextData;
        data.NotifyQueue.SetNotifyHook((type, payload) =>
        {
            if (type != SceneSwitchWaitType.EnterScene)
                return;
            // One notice is enough; later arrivals no longer come here.
            data.NotifyQueue.SetNotifyHook(null);
            var info = (EnterSceneInfo)payload!;
            var sceneId = SceneAttributes.Read(info);
            // Without a scene the change is called off, and the recorded code makes Run call
            // EndEntry.
            if (sceneId == 0)
                data.Cancel(SceneSwitchExceptionCode.BeginSwitch);
            else
                ZDebug.LogProduct($"[SceneSwitch][HookEnterSceneAsSwitchBegin]SceneId={sceneId}, SceneGuid={info.SceneGuid}, ConnectGuid={info.ConnectGuid}");
        });
        while (data.SceneId == 0 && !cancelSource.IsClosed)
            await VeltTask.NextFrame();
        ZDebug.LogProduct("[SceneSwitch][HookEnterSceneAsSwitchBegin]End");
    }
}
