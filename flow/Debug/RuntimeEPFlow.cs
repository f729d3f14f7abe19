/*
 * Mirrors one running EPFlow for debugging: Init records the nodes that run already, and later
 * calls report what happens to them. Entering, ticking and leaving go through the node's
 * RuntimeEPFlowNode, which sends the message; entering, ticking and actions also test the
 * breakpoints in breakPointsItem. A hit asks EPFlowDebugMgr to pause and then announces the place.
 * Node records come from EPFlowCacheMgr and go back when their node is left or this object is
 * reused.
 */
namespace Weftwright.Logic.Debug;

/// <summary>A running flow as tools see it. The flow tells it what its nodes do.</summary>
public sealed class RuntimeEPFlow : RuntimeDebugObject
{
    readonly List<RuntimeEPFlowNode> runtimeNodes = new(10);

    internal string flowPath = "";
    internal BreakPointItem? breakPointsItem;
    internal EPFlow? currentFlow;

    static EPFlowDebugMgr Manager => EPFlowDebugMgr.Instance;

    public void Init(EPFlow flow, string path)
    {
        (currentFlow, flowPath) = (flow, path);
        foreach (var node in flow.GetRunningNodes())
            Add(node);
    }

    public void Sync()
    {
        // The flow goes first, as the node messages refer to its syncId.
        Manager.Tell<FlowSyncDebugMsg>(EPFlowDebugEvent.FlowSync, message => message.syncId = syncId);
        foreach (var node in runtimeNodes)
        {
            node.Sync();
            node.SyncNodeTick();
        }
    }

    public void SyncFlowConfig() => Manager.Tell<FlowConfigDebugMsg>(EPFlowDebugEvent.FlowConfigSync, message => (message.path, message.syncId) = (flowPath, syncId));

    public void SyncFlowFinish() => Manager.Tell<FlowFinishDebugMsg>(EPFlowDebugEvent.FlowFinish, message => message.syncId = syncId);

    public void OnNodeEnter(EPFlowNode node)
    {
        // A node entered again while its record is still listed keeps that record and its syncId,
        // but its breakpoints can hit anew.
        var entered = Find(node) ?? Add(node);
        entered.hits.Clear();
        entered.Sync();
        Test(entered, node);
    }

    /// <summary>A breakpoint may be set on a node that runs already.</summary>
    public void OnNodeTick(EPFlowNode node)
    {
        if (Find(node) is not { } running)
            return;
        running.SyncNodeTick();
        Test(running, node);
    }

    public void OnNodeLeave(EPFlowNode node)
    {
        if (Find(node) is not { } left)
            return;
        left.SyncNodeFinish();
        // Taken off the list before it is freed, so that neither Find nor Forget meets a record
        // that may already serve another node.
        runtimeNodes.Remove(left);
        EPFlowCacheMgr.Instance.Free(left);
    }

    /// <summary>Told when an action begins.</summary>
    public void OnActionTick(EPFlowAction action)
    {
        // The action's id goes into hits only after a breakpoint has matched, so an action that
        // begins twice in one run of its node pauses once.
        if (action.node is { } node && action.actionRes is { } res && breakPointsItem?.actionBreakPoints.Exists(point => point.HitTest(action)) == true
            && Find(node)?.hits.Add(res.id) == true)
            Hit(node, res.id);
    }

    public void OnNodeTransition(EPFlowNode start, EPFlowNode? end)
    {
        // Node records make this test themselves; this message passes by them, so it is made here.
        if (Manager.GetCurrentDebugFlow() == this)
            Manager.Tell<NodeTransitionDebugMsg>(EPFlowDebugEvent.NodeTransition, message =>
                (message.syncId, message.startNode, message.endNode) = (syncId, start.nodeRes?.id ?? 0, end?.nodeRes?.id ?? 0));
    }

    /// <summary>
    /// FlowPool.Take calls this when the object is handed out again, not when it is freed, so the
    /// node records stay out until then.
    /// </summary>
    internal override void Forget()
    {
        foreach (var node in runtimeNodes)
            EPFlowCacheMgr.Instance.Free(node);
        runtimeNodes.Clear();
        (currentFlow, flowPath, breakPointsItem) = (null, "", null);
    }

    void Test(RuntimeEPFlowNode running, EPFlowNode node)
    {
        // In hits, 0 stands for the node itself. HitTest comes first, so a breakpoint set while
        // the node runs can still hit on a later tick.
        if (breakPointsItem?.nodeBreakPoints.Exists(point => point.HitTest(node)) == true && running.hits.Add(0))
            Hit(node, 0);
    }

    void Hit(EPFlowNode node, int actionId)
    {
        Manager.SetPaused(true);
        Manager.BreakPointHitSync(syncId, node.nodeRes?.id ?? 0, actionId);
    }

    RuntimeEPFlowNode? Find(EPFlowNode node) => runtimeNodes.Find(known => known.node == node);

    RuntimeEPFlowNode Add(EPFlowNode? node)
    {
        var added = EPFlowCacheMgr.Instance.Alloc<RuntimeEPFlowNode>();
        added.Init(EPFlowDebugMgr.CreateSyncId(), this, node);
        runtimeNodes.Add(added);
        return added;
    }
}
