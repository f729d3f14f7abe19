/*
 * Sets StageMgr's state back to ENone once the later steps have ended, whether they succeeded or
 * were canceled.
 */
using Orvex.WorkFlowFramework;

namespace Orvex;

public sealed class SceneSwitchStateCleanup : ISyncMiddleware<SceneSwitchData>
{
    public void AfterNext(WorkFlowContext<SceneSwitchData> context) => StageMgr.Instance.SwitchStage = ESwitchState.ENone;

    public void OnCanceled(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error) => StageMgr.Instance.SwitchStage = ESwitchState.ENone;
}
