/*
 * Reports a level event to the world service by its key and finishes within the same call, even
 * when the world cannot be reached.
 */
using DAraz;
using Quilmet.ZRpc;
using Zservice;

namespace Weftwright.Logic;

public partial class EPFlowActionServerLevelEvent
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } world)
            ZDebug.LogWarning($"[EPFlow] The world cannot be reached: it does not hear of {serverLevelEventRes?.eventKey}.");
        else if (serverLevelEventRes != null)
            world.UserDoAction(serverLevelEventRes.eventKey ?? "");
        // Takes effect only while the status is Running, so base.OnEnter has to come first.
        SetToFinish();
    }
}
