/*
 * Sent by RuntimeEPFlow.SyncFlowFinish with the syncId of that flow.
 */
namespace Weftwright.Logic.Debug;

public sealed class FlowFinishDebugMsg : EPFlowDebugMsg
{
    public int syncId;
}
