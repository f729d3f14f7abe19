/*
 * Turns the early end of a flow into events for Lua. A reason in ExceptionCode goes before the
 * exception; a refused request only shows a tip, while other errors go to KickOff with a code. A
 * cancel with neither reason nor error sends nothing.
 */
using DAraz;
using Orvex.WorkFlowFramework;

namespace Orvex;

/// <summary>Tells the player why a change of scene has ended early. By then all other steps have undone what they had begun.</summary>
public sealed class SwitchSceneExceptionHandler : ISyncMiddleware<SceneSwitchData>
{
    const int FirstClientCode = (int)SceneSwitchExceptionCode.CommonErrorCode;

    public void OnCanceled(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error)
    {
        if (context.ContextData.ExceptionCode is not SceneSwitchExceptionCode.None and var reason)
            KickOff((int)reason);
        else if (error is RequestSwitchSceneException refused)
        {
            ZDebug.LogError("scene switch error {0}", refused);
            // A refusal without a code, as when there was no world proxy, is logged but shows no
            // tip.
            if (refused.ErrorCode is { } tip)
                CallLuaBridge.SendEvent("SHOW_TIPS", tip);
            CallLuaBridge.SendEvent("CLOSE_WAITING");
        }
        else if (error != null)
            KickOff(error switch
            {
                TimeoutException => (int)SceneSwitchExceptionCode.SwitchTimeout,
                LoadSceneException failed => failed.ErrorCode,
                _ => (int)SceneSwitchExceptionCode.CommonErrorCode,
            });
    }

    /// <summary>
    /// Codes below CommonErrorCode count as the server's. CommonErrorCode itself already gives
    /// KICK_OFF_CLIENT.
    /// </summary>
    static void KickOff(int code) => CallLuaBridge.SendEvent(code < FirstClientCode ? "KICK_OFF_SERVER" : "KICK_OFF_CLIENT", code);
}
