/*
 * Runs a flow with several current nodes, kept in a list in the order in which they joined.
 * SetRunningNode appends to the list, OnTick goes along it and has Advance enter, tick or leave
 * each node, and OnLeave empties it. A tick broken off by a pause stores its index, and the next
 * tick that runs starts from there.
 */
namespace Weftwright.Logic;

/// <summary>A flow in which several nodes run side by side. Each takes its place behind the others, and has its turn once in a tick.</summary>
public partial class TaskEPFlow
{
    readonly List<EPFlowNode?> runningNodes = new(10);

    /// <summary>Where the last tick was interrupted.</summary>
    int pausedNodeIndex;

    public override void SetRunningNode(EPFlowNode? node)
    {
        if (isWalking)
        {
            base.SetRunningNode(node);
            return;
        }
        if (node != null && !runningNodes.Contains(node))
            runningNodes.Add(node);
        // A null node adds nothing, but isRunning is still brought up to date, and OnTick reads it
        // after its loop.
        isRunning = runningNodes.Count > 0;
    }

    public override List<EPFlowNode?> GetRunningNodes() => runningNodes;

    internal override bool IsRunningNode(EPFlowNode? node) => base.IsRunningNode(node) || runningNodes.Contains(node);

    public override void OnEnter()
    {
        pausedNodeIndex = 0;
        base.OnEnter();
    }

    public override void OnTick(float deltaTime)
    {
        if (isPaused || IsHeld || runningNodes.Count == 0)
            return;
        using var work = Work();
        tickCount++;
        elaspedTime += deltaTime;
        // Nodes that come while others have their turn have theirs in the same tick.
        for (var i = TakePausedIndex(); i < runningNodes.Count && !IsStopSet(); i++)
        {
            if (isPaused || IsHeld)
            {
                pausedNodeIndex = i;
                return;
            }
            var node = runningNodes[i]!;
            if (GetNodeTickCountCache(node.Id) == tickCount)
                continue;
            try
            {
                Advance(node, deltaTime);
            }
            catch (Exception e)
            {
                Fail(e, node);
            }
            // When a node has gone, the next slides into its place, so the index steps back: if B
            // leaves A, B, C at 1, i falls to 0 and the loop goes on with C at 1.
            if (!runningNodes.Contains(node))
                i--;
        }
        // Advance takes nodes out without setting isRunning itself, so the list can be empty while
        // the flow still counts as running. Such a flow ends by OnStop.
        if (!isRunning)
            OnLeave();
        else if (runningNodes.Count == 0)
            OnStop();
    }

    public override void Stop()
    {
        if (active && !IsStopping && invoking)
            foreach (var node in runningNodes)
                node!.SetToFinish();
        base.Stop();
    }

    // What the nodes hand over to is not played any more.
    public override void OnLeave()
    {
        while (runningNodes is [{ } node, ..])
        {
            runningNodes.RemoveAt(0);
            if (node.Status is EPFlowStatus.Running or EPFlowStatus.Stopping)
                Leave(node);
            else
                Drop(node);
        }
        base.OnLeave();
    }

    public override void OnPause()
    {
        foreach (var node in runningNodes)
            node!.OnPause();
    }

    public override void OnResume()
    {
        foreach (var node in runningNodes)
            node!.OnResume();
    }

    int TakePausedIndex()
    {
        var index = pausedNodeIndex;
        pausedNodeIndex = 0;
        return index;
    }

    void Advance(EPFlowNode node, float deltaTime)
    {
        if (node.Status == EPFlowStatus.Running)
            node.OnTick(deltaTime);
        else if (node.Status == EPFlowStatus.Inactive)
        {
            Enter(node);
            if (node.Status == EPFlowStatus.Running)
                node.OnTick(0);
        }
        // Remove is also the test: a node that has already been taken out, by this flow's OnLeave
        // for example, does not leave a second time.
        if (node.Status == EPFlowStatus.Stopping && runningNodes.Remove(node))
            node.OnLeave();
    }
}
