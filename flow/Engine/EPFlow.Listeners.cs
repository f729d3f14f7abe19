using DAraz;

namespace Weftwright.Logic;

partial class EPFlow
{
    /// <summary>The flow has ended before: ends that a listener's branch comes to say nothing about it.</summary>
    bool keepsEnd;

    /// <summary>A branch runs in one go, apart from the nodes that have their turns. No event takes the flow elsewhere meanwhile.</summary>
    protected bool isWalking;

    /// <summary>Events change nothing while the flow goes to a listener, nor once it stops.</summary>
    bool isDeaf;

    internal void BreakIn(EPFlowNodeListener listener, bool tickNow)
    {
        // A node that is being left already may be what has brought the event about.
        if (runningNode is { Status: not EPFlowStatus.Inactive } broken)
        {
            broken.OnListenerBreak();
            isDeaf = true;
            Leave(broken);
            isDeaf = false;
        }
        // The flow compares what comes with what was.
        var next = runningNode;
        SetRunningNode(listener);
        Drop(next);
        if (tickNow)
            OnTick(0);
    }

    /// <summary>Each node of the branch begins and ends at once, even one that would wait.</summary>
    internal void RunOnSide(EPFlowNodeListener listener)
    {
        var (remembered, kept) = (runningNode, keepsEnd);
        keepsEnd |= !isRunning;
        try
        {
            runningNode = listener;
            Walk();
        }
        finally
        {
            keepsEnd = kept;
            DropRunningNode();
            SetRunningNode(remembered);
        }
    }

    /// <summary>The same for what a loop does with one element; the loop's node runs again afterwards.</summary>
    internal void RunBody(EPFlowNode loop, IEPFlowNode? first)
    {
        runningNode = Clone(first);
        Walk();
        DropRunningNode();
        SetRunningNode(loop);
    }

    // From node to node in one go, and not for ever in a circle.
    void Walk()
    {
        var wasWalking = isWalking;
        isWalking = true;
        try
        {
            for (var visited = 0; runningNode is { } node;)
            {
                if (++visited > flowRes!.nodes!.Count)
                {
                    ZDebug.LogError("[EPFlowNodeLoop.OnEnter] visited node count exceeds all flow node count in single branch, maybe infinite loop, will break.");
                    return;
                }
                node.OnEnter();
                node.OnTick(0);
                node.OnLeave();
            }
        }
        finally
        {
            isWalking = wasWalking;
        }
    }
}
