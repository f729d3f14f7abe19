/*
 * Leaves the scene, with the switch state set first. CurrentStage is still the old stage here,
 * because DoLoadNewScene replaces it only later.
 */
using DAraz;
using Orvex.WorkFlowFramework;

namespace Orvex;

public sealed class LeaveCurrentScene : ISyncActionNode<SceneSwitchData>
{
    public void Execute(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource) => Leave();

    internal static void Leave()
    {
        StageMgr.Instance.SwitchStage = ESwitchState.ESwitching;
        SceneMgr.Instance.OnLeaveScene();
        StageMgr.Instance.CurrentStage?.OnLeaveStage();
        LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnLeaveStage");
    }
}
