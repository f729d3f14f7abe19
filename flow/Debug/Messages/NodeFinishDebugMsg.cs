/*
 * Sent when a node is left, just before its record is freed.
 */
namespace Weftwright.Logic.Debug;

public sealed class NodeFinishDebugMsg : EPFlowDebugMsg
{
    public int flowSyncId, nodeSyncId;
}
