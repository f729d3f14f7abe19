/*
 * Sends the server a request for the scene in TransferParam, which must be set, and does not wait:
 * WaitForReqSwitchSceneResult takes the answer. Without a world proxy the flow ends with a
 * RequestSwitchSceneException.
 */
using DAraz;
using Orvex.WorkFlowFramework;
using Quilmet.ZRpc;
using Zproto;
using Zservice;

namespace Orvex;

public sealed class ReqSwitchScene : ISyncActionNode<SceneSwitchData>
{
    public void Execute(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server)
            throw new RequestSwitchSceneException("GetWorldProxy Error");
        var request = SwitchSceneRequest.Rent();
        // What is sent belongs to the channel.
        request.TransferParam = context.ContextData.TransferParam!.Clone();
        server.ReqSwitchScene(request);
    }
}
