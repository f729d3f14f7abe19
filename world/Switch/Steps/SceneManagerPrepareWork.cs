/*
 * Lets SceneMgr prepare for the target scene, with StageMgr's state at EBeginSwitch during the
 * call and at EBeginSwitchEnd after it. A cancel sets ENone, so that the stage does not stay in
 * the middle of a switch.
 */
using DAraz;
using Orvex.WorkFlowFramework;

namespace Orvex;

public sealed class SceneManagerPrepareWork : ISyncActionNode<SceneSwitchData>
{
    public void Execute(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        var sceneId = context.ContextData.SceneId;
        StageMgr.Instance.SwitchStage = ESwitchState.EBeginSwitch;
        ZDebug.LogProduct($"[SceneSwitch][SceneManagerPrepareWork]SceneId={sceneId}");
        SceneMgr.Instance.OnPrepareSwitchScene(sceneId);
        StageMgr.Instance.SwitchStage = ESwitchState.EBeginSwitchEnd;
    }

    public void OnCanceled(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error) => StageMgr.Instance.SwitchStage = ESwitchState.ENone;
}
