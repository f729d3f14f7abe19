/*
 * Moves the player inside the current scene, started by HandleTeleport.
 */
using Orvex.WorkFlowFramework;
using VeltEngine.Container;

namespace Orvex;

/// <summary>The server moves the player within the scene.</summary>
public sealed class NotifyTeleportWorkFlow : WorkFlow<SceneSwitchData>
{
    /// <summary>
    /// No request and no scene loading: the server has already decided, and HandleTeleport has
    /// checked that the target is the scene the client is in.
    /// </summary>
    public static void BuildFromContainer(IContainerBuilder builder) => default(WorkFlowBuilder<SceneSwitchData>)
        .UseMiddleware<SwitchSceneExceptionHandler>()
        .UseMiddleware<SceneSwitchEventController>()
        .UseMiddleware<ProcessTransferEffect>()
        .UseMiddleware<LoadingWindowControl>()
        .UseMiddleware<WorldEchoPauseResumeControl>()
        .UseWorkFlow<TeleportSubWorkFlow>()
        .BuildWorkFlow<NotifyTeleportWorkFlow>(builder);
}
