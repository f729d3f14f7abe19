/*
 * Sends OPEN_WAITING to Lua before the later steps run and CLOSE_WAITING after them, on success
 * and on a cancel, so that the scripts hear of the end either way.
 */
using DAraz;
using Orvex.WorkFlowFramework;

namespace Orvex;

public sealed class NetworkWaitingControl : ISyncMiddleware<SceneSwitchData>
{
    public bool BeforeNext(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        CallLuaBridge.SendEvent("OPEN_WAITING");
        return true;
    }

    public void AfterNext(WorkFlowContext<SceneSwitchData> context) => CallLuaBridge.SendEvent("CLOSE_WAITING");

    public void OnCanceled(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error) => CallLuaBridge.SendEvent("CLOSE_WAITING");
}
