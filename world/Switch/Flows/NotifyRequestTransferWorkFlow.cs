/*
 * Carries out a transfer that HandleNotifySwitchScene starts on the server's order.
 */
using Orvex.WorkFlowFramework;
using VeltEngine.Container;

namespace Orvex;

/// <summary>The server orders the client to ask for a transfer.</summary>
public sealed class NotifyRequestTransferWorkFlow : WorkFlow<SceneSwitchData>
{
    /// <summary>
    /// The steps equal those of RequestTransferWorkFlow; a type of its own lets the controller tell
    /// the two apart. The request and its answer come before StartEnterNewSceneOrTeleport, while
    /// the old scene still stands.
    /// </summary>
    public static void BuildFromContainer(IContainerBuilder builder) => default(WorkFlowBuilder<SceneSwitchData>)
        .UseMiddleware<SwitchSceneExceptionHandler>()
        .UseMiddleware<SceneSwitchEventController>()
        .UseMiddleware<ProcessTransferEffect>()
        .UseMiddleware<LoadingWindowControl>()
        .UseMiddleware<WorldEchoPauseResumeControl>()
        .UseWorkFlow<ReqSwitchSceneOnOldSceneSubWorkFlow>()
        .UseAction<StartEnterNewSceneOrTeleport>()
        .UseAction<HandleCacheTeleport>()
        .BuildWorkFlow<NotifyRequestTransferWorkFlow>(builder);
}
