using Orvex.Core;
using Quilmet.ZRpc;
using Zservice;

namespace Weftwright.Logic;

public partial class EPFlowActionServerLevelEvent
{
    /// <summary>Nobody hears of it while the world cannot be reached.</summary>
    public override void OnEnter()
    {
        base.OnEnter();
        if (serverLevelEventRes != null)
            ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.UserDoAction(serverLevelEventRes.eventKey ?? "");
        SetToFinish();
    }
}
