/*
 * Reports the change of scene to ZReport: the old scene's finish and the new one's beginning on
 * the way in, the completion on the way out, after success and after a cancel alike.
 */
using DAraz;
using Orvex.WorkFlowFramework;
using Orvex.SDK;

namespace Orvex;

/// <summary>The publisher measures how long scenes take.</summary>
public sealed class LoadSceneReport : ISyncMiddleware<SceneSwitchData>
{
    public bool BeforeNext(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        ZReport.SceneFinised();
        // SceneTableConfig has to be filled by then, as QuerySceneTable does it; a null would
        // throw here.
        ZReport.LoadSceneBegin(context.ContextData.SceneId, context.ContextData.SceneTableConfig!.Name);
        return true;
    }

    public void AfterNext(WorkFlowContext<SceneSwitchData> context) => ZReport.LoadSceneComplete();

    public void OnCanceled(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error) => ZReport.LoadSceneComplete();
}
