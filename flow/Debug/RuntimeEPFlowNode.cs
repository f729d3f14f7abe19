/*
 * Describes one node of a RuntimeEPFlow to the debugger, from Init until its owner frees it. Sync
 * tells which node it is, SyncNodeTick how long it has run, and SyncNodeFinish that it ends. All
 * three go through Tell, which stays silent unless the owning flow is the one being watched.
 */
namespace Weftwright.Logic.Debug;

public sealed class RuntimeEPFlowNode : RuntimeDebugObject
{
    internal RuntimeEPFlow? runtimeFlow;
    internal EPFlowNode? node;

    /// <summary>The breakpoint of a node, and of each of its actions, holds the flows once while the node runs.</summary>
    internal readonly HashSet<int> hits = [];

    /// <summary>
    /// Stays 0 for a node that is no EPFlowNodeDuration, and without a node.
    /// </summary>
    float Time => (node as EPFlowNodeDuration)?.ElapsedTime ?? 0;

    public void Init(int syncId, RuntimeEPFlow runtimeFlow, EPFlowNode? node) => (this.syncId, this.runtimeFlow, this.node) = (syncId, runtimeFlow, node);

    public void Sync() => Tell<NodeSyncDebugMsg>(EPFlowDebugEvent.NodeSync, message =>
        (message.flowSyncId, message.nodeSyncId, message.nodeId, message.starTime) = (runtimeFlow!.syncId, syncId, node?.nodeRes?.id ?? 0, Time));

    public void SyncNodeTick() => Tell<NodeTickDebugMsg>(EPFlowDebugEvent.NodeTick, message =>
        (message.flowSyncId, message.nodeSyncId, message.time) = (runtimeFlow!.syncId, syncId, Time));

    public void SyncNodeFinish() => Tell<NodeFinishDebugMsg>(EPFlowDebugEvent.NodeFinish, message =>
        (message.flowSyncId, message.nodeSyncId) = (runtimeFlow!.syncId, syncId));

    internal override void Forget()
    {
        runtimeFlow = null;
        node = null;
        hits.Clear();
    }

    // Of one flow at a time.
    void Tell<T>(EPFlowDebugEvent kind, Action<T> fill) where T : EPFlowDebugMsg
    {
        // The null test counts when no flow is watched: a forgotten record would match otherwise,
        // as null equals null.
        if (runtimeFlow != null && runtimeFlow == EPFlowDebugMgr.Instance.GetCurrentDebugFlow())
            EPFlowDebugMgr.Instance.Tell(kind, fill);
    }
}
