using DAraz;
using Weftwright.Logic.Debug;

namespace Weftwright.Logic;

partial class EPFlow
{
    /// <summary>
    /// Walks on as far as nodes are done. Each node has its turn once in a tick, so that a circle goes on with the next one.
    /// </summary>
    public virtual void OnTick(float deltaTime)
    {
        if (runningNode == null || IsHeld)
            return;
        using var work = Work();
        tickCount++;
        elaspedTime += deltaTime;
        try
        {
            while (runningNode is { } node && stopping != EPFlowStopFlags.Set && GetNodeTickCountCache(node.Id) != tickCount && !IsHeld)
                Advance(node, deltaTime);
        }
        catch (Exception e)
        {
            Fail(e, runningNode);
        }
        if (!isRunning)
            OnLeave();
    }

    /// <exception cref="FlowFileException">The node only waits for calls: its turn would never end.</exception>
    private protected void Enter(EPFlowNode node)
    {
        node.OnEnter();
        if (node.Status == EPFlowStatus.Inactive && IsRunningNode(node))
            throw new FlowFileException($"{node.GetType().Name} has no place in a flow that is played.");
    }

    /// <summary>Somebody looks at the flows and holds them all.</summary>
    protected static bool IsHeld => EPFlowDebugMgr.IsOn && EPFlowDebugMgr.Instance.Paused;

    // Whatever a node does may put another in its place.
    void Advance(EPFlowNode node, float deltaTime)
    {
        if (node.Status == EPFlowStatus.Inactive)
        {
            Enter(node);
            if (runningNode is { Status: EPFlowStatus.Running } entered)
                entered.OnTick(0);
        }
        else if (node.Status == EPFlowStatus.Running)
            node.OnTick(deltaTime);
        if (runningNode is { Status: EPFlowStatus.Stopping } done)
            done.OnLeave();
    }

    /// <summary>The flow cannot go on: its file is wrong, or something that a node needs.</summary>
    internal void Fail(Exception e, EPFlowNode? node)
    {
        ZDebug.LogError(e, $"[EPFlow] {address} fails at node {node?.nodeRes?.id} '{node?.nodeRes?.name}': {e.Message}");
        isFailEnd = true;
        Stop();
    }

    /// <summary>Nothing follows an end. Nothing after another node is the default end, or the end of the flow where there is none.</summary>
    public virtual void SetRunningNode(EPFlowNode? node)
    {
        if (node == null && runningNode is EPFlowNodeEnd end)
            TakeEnd(end);
        else
            node ??= Clone(flowRes?.Where.End);
        runningNode = node;
        isRunning = node != null;
    }

    public virtual EPFlowNode? GetRunningNode() => runningNode;

    public virtual List<EPFlowNode?> GetRunningNodes() => [runningNode];

    /// <summary>Whether the node's turn is now, be it the only one that runs or one of several.</summary>
    internal virtual bool IsRunningNode(EPFlowNode? node) => node != null && node == runningNode;

    public int GetNodeTickCountCache(int nodeID) => nodeTickCountCache[nodeID];

    public void SetNodeTickCountCache(int nodeID, int tickCount) => nodeTickCountCache[nodeID] = tickCount;

    public void SetEndIndex(int endIndex) => endPort = endIndex;

    void TakeEnd(EPFlowNodeEnd end)
    {
        if (keepsEnd)
            return;
        endPort = end.res!.endPortIndex;
        isFailEnd = end.res.isFail;
    }
}
