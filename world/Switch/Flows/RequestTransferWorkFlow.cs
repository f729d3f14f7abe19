/*
 * Carries out a transfer that the client itself asks for.
 */
using Orvex.WorkFlowFramework;
using VeltEngine.Container;

namespace Orvex;

/// <summary>The client asks to be taken somewhere else.</summary>
public sealed class RequestTransferWorkFlow : WorkFlow<SceneSwitchData>
{
    /// <summary>
    /// Keep the steps in line with NotifyRequestTransferWorkFlow, which has the same ones. The
    /// server's answer is awaited before StartEnterNewSceneOrTeleport, and a teleport kept on the
    /// way is handled last.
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
        .BuildWorkFlow<RequestTransferWorkFlow>(builder);
}
