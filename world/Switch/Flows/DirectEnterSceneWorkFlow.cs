/*
 * Enters a scene without asking the server for a transfer first, as after a new connection.
 */
using Orvex.WorkFlowFramework;
using VeltEngine.Container;

namespace Orvex;

/// <summary>Into the scene that a new connection belongs to.</summary>
public sealed class DirectEnterSceneWorkFlow : WorkFlow<SceneSwitchData>
{
    /// <summary>
    /// The request steps of the transfer flows are missing here. HandleCacheTeleport stands last
    /// because a teleport that arrives on the way is kept until the scene is entered.
    /// </summary>
    public static void BuildFromContainer(IContainerBuilder builder) => default(WorkFlowBuilder<SceneSwitchData>)
        .UseMiddleware<SwitchSceneExceptionHandler>()
        .UseMiddleware<SceneSwitchEventController>()
        .UseAction<HookEnterSceneAsSwitchBegin>()
        .UseMiddleware<LoadingWindowControl>()
        .UseMiddleware<WorldEchoPauseResumeControl>()
        .UseWorkFlow<EnterNewSceneSubWorkFlow>()
        .UseAction<HandleCacheTeleport>()
        .BuildWorkFlow<DirectEnterSceneWorkFlow>(builder);
}
