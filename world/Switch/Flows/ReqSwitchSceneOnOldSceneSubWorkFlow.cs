using Orvex.WorkFlowFramework;
using VeltEngine.Container;

namespace Orvex;

/// <summary>Agrees with the server while the old scene is still there.</summary>
public sealed class ReqSwitchSceneOnOldSceneSubWorkFlow : WorkFlow<SceneSwitchData>
{
    public static void BuildFromContainer(IContainerBuilder builder) => default(WorkFlowBuilder<SceneSwitchData>)
        .UseAction<ReqSwitchScene>()
        .UseAction<WaitForReqSwitchSceneResult>()
        .BuildWorkFlow<ReqSwitchSceneOnOldSceneSubWorkFlow>(builder);
}
