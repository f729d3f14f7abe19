using DAraz.Pool;
using Orvex;
using Orvex.ZGame.EPFlowGraph;
using VeltEngine;

namespace Weftwright.Logic;

// Flows of the table, by their numbers.
partial class EPFlowFromLuaBridge
{
    public static void StartFlow(int flowId) => Start(flowId).Forget();

    /// <summary>Sends a flow to the node that its failure leads to.</summary>
    public static void StartFailFlow(int id, EPFlowEventType type, string failNodeName) => EPFlowManager.Instance.FireEvent(id, type, failNodeName);

    public static void StopFlow(int flowId) => EPFlowManager.Instance.EndFlow(flowId, false, true);

    public static void StopAllFlow() => EPFlowManager.Instance.StopAllFlows();

    public static void SkipAllFlow() => EPFlowManager.Instance.SkipAllFlows();

    static async VeltTask Start(int flowId)
    {
        var data = ZObjectPool<EPFlowData>.Shared.Rent();
        (data.Id, data.OnStop) = (flowId, EPFlowManager.Instance.OnEPFlowStop(flowId));
        data.OnStart = () => CallLuaBridge.SendEvent("ON_EPFLOW_START", flowId);
        data.OnStartFail = () =>
        {
            // One that somebody has started before tells of its own end.
            if (!EPFlowManager.Instance.IsComing(flowId))
                CallLuaBridge.SendEvent("ON_EPFLOW_STOP", flowId, 0, false);
        };
        try
        {
            await EPFlowManager.Instance.StartFlow(data);
        }
        finally
        {
            data.Recycle();
        }
    }
}
