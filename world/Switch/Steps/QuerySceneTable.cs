/*
 * Looks up the table row of the target scene and keeps it in SceneTableConfig while the later
 * steps run, LoadSceneReport among its readers. It is cleared after success and on a cancel. A
 * scene id without a row throws, so that no later step meets a null.
 */
using DAraz;
using Halvor;
using Orvex.WorkFlowFramework;

namespace Orvex;

public sealed class QuerySceneTable : ISyncMiddleware<SceneSwitchData>
{
    public bool BeforeNext(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        var data = context.ContextData;
        if (!SceneTableBase.Rows.TryGetValue(data.SceneId, out var scene, true))
            throw new InvalidDataException($"[SceneSwitch][QuerySceneTable]scene data is not exists, SceneId={data.SceneId}");
        data.SceneTableConfig = scene;
        ZDebug.LogProduct($"[SceneSwitch][QuerySceneTable]Query SceneId={data.SceneId} Table Complete");
        return true;
    }

    public void AfterNext(WorkFlowContext<SceneSwitchData> context) => context.ContextData.SceneTableConfig = null;

    public void OnCanceled(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error) => context.ContextData.SceneTableConfig = null;
}
