using Orvex.WorkFlowFramework;

namespace Orvex;

/// <summary>The scripts hear when everything is over.</summary>
public sealed class SceneSwitchEventController : ISyncMiddleware<SceneSwitchData>
{
    public void AfterNext(WorkFlowContext<SceneSwitchData> context) => SceneMgr.Instance.OnSceneSwitchComplete(context.ContextData.SceneId);
}
