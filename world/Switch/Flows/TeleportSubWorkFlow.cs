using Orvex.WorkFlowFramework;
using VeltEngine.Container;

namespace Orvex;

/// <summary>Brings the player to another place of the scene.</summary>
public sealed class TeleportSubWorkFlow : WorkFlow<SceneSwitchData>
{
    public static void BuildFromContainer(IContainerBuilder builder) => default(WorkFlowBuilder<SceneSwitchData>)
        .UseAction<ProcessTeleport>()
        .BuildWorkFlow<TeleportSubWorkFlow>(builder);
}
