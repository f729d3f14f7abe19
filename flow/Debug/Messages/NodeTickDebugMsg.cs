/*
 * Carries a node's elapsed time, 0 unless it is an EPFlowNodeDuration.
 */
namespace Weftwright.Logic.Debug;

public sealed class NodeTickDebugMsg : EPFlowDebugMsg
{
    public int flowSyncId, nodeSyncId;
    public float time;
}
