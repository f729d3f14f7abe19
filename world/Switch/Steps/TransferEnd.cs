/*
 * Tells the server through the world proxy that the transfer's loading is over, without waiting
 * for an answer; a missing proxy throws.
 */
using DAraz;
using Orvex.WorkFlowFramework;
using Quilmet.ZRpc;
using Zservice;

namespace Orvex;

public sealed class TransferEnd : ISyncActionNode<SceneSwitchData>
{
    public void Execute(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server)
            throw new RequestSwitchSceneException("GetWorldProxy Error");
        server.TransferLoadingEnd();
    }
}
