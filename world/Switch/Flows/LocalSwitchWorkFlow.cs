/*
 * Loads a scene on the client alone, with no step that asks or awaits the server.
 */
using Orvex.WorkFlowFramework;
using VeltEngine.Container;

namespace Orvex;

/// <summary>To a scene that no server knows of, like that of the sign-in.</summary>
public sealed class LocalSwitchWorkFlow : WorkFlow<SceneSwitchData>
{
    /// <summary>
    /// Repeats the steps of EnterNewSceneSubWorkFlow without its two waits and
    /// NotifyLoadMapSuccess, and adds LeaveCurrentScene before loading. A change to the shared
    /// steps may be needed in both places.
    /// </summary>
    public static void BuildFromContainer(IContainerBuilder builder) => default(WorkFlowBuilder<SceneSwitchData>)
        .UseMiddleware<SwitchSceneExceptionHandler>()
        .UseMiddleware<SceneSwitchEventController>()
        .UseMiddleware<LoadingWindowControl>()
        .UseMiddleware<SceneSwitchStateCleanup>()
        .UseMiddleware<QuerySceneTable>()
        .UseMiddleware<LoadSceneReport>()
        .UseMiddleware<BackGroundLoadingPrioritySet>()
        .UseAction<SceneManagerPrepareWork>()
        .UseAction<LeaveCurrentScene>()
        .UseAction<DoLoadNewScene>()
        .UseAction<LoadHomeSubScene>()
        .UseAction<EndLoadScene>()
        .BuildWorkFlow<LocalSwitchWorkFlow>(builder);
}
