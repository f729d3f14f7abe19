/*
 * Ties the nodeSyncId of one run to the node's id, 0 without nodeRes.
 */
namespace Weftwright.Logic.Debug;

public sealed class NodeSyncDebugMsg : EPFlowDebugMsg
{
    public int flowSyncId, nodeSyncId, nodeId;
    public float starTime;
}
