/*
 * Lists the steps shared by flows that enter a scene of the server.
 */
using Orvex.WorkFlowFramework;
using VeltEngine.Container;

namespace Orvex;

/// <summary>From the server's word on the scene to the player who stands in it.</summary>
public sealed class EnterNewSceneSubWorkFlow : WorkFlow<SceneSwitchData>
{
    /// <summary>
    /// Order matters: loading starts only after the wait for the server's EnterScene notice, and
    /// the wait for the load's end follows NotifyLoadMapSuccess. SceneSwitchController feeds these
    /// waits through the flow's NotifyQueue.
    /// </summary>
    public static void BuildFromContainer(IContainerBuilder builder) => default(WorkFlowBuilder<SceneSwitchData>)
        .UseMiddleware<SceneSwitchStateCleanup>()
        .UseMiddleware<QuerySceneTable>()
        .UseMiddleware<LoadSceneReport>()
        .UseMiddleware<BackGroundLoadingPrioritySet>()
        .UseAction<SceneManagerPrepareWork>()
        .UseAction<WaitForEnterSceneInfoAndParse>()
        .UseAction<DoLoadNewScene>()
        .UseAction<NotifyLoadMapSuccess>()
        .UseAction<WaitForLoadSceneEnd>()
        .UseAction<LoadHomeSubScene>()
        .UseAction<EndLoadScene>()
        .BuildWorkFlow<EnterNewSceneSubWorkFlow>(builder);
}
