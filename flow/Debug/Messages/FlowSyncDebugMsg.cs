/*
 * Opens RuntimeEPFlow.Sync, ahead of the messages about the flow's nodes.
 */
namespace Weftwright.Logic.Debug;

public sealed class FlowSyncDebugMsg : EPFlowDebugMsg
{
    public int syncId;
    public float startTime;
}
