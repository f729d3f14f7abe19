using DAraz;
using MemoryPack;

namespace Weftwright.Logic;

partial class EPFlow
{
    protected EPFlowStopFlags stopping;
    protected bool invoking;
    bool isReleased;

    /// <summary>The flow is at work: what ends it waits until it has finished that.</summary>
    [MemoryPackIgnore] public bool Invoking => invoking;

    /// <summary>Somebody has asked the flow to end, or it is ending.</summary>
    internal bool IsStopping => stopping != EPFlowStopFlags.None;

    public bool IsStopSet() => stopping == EPFlowStopFlags.Set;

    public void SetInvoking(bool state) => invoking = state;

    public virtual void Stop()
    {
        if (!active || IsStopping)
            return;
        stopping = EPFlowStopFlags.Set;
        if (invoking)
            runningNode?.SetToFinish();
        else
            OnStop();
    }

    public virtual void OnStop()
    {
        // What runs while the flow stops may come to its own end.
        if (stopping == EPFlowStopFlags.Stopping)
            return;
        stopping = EPFlowStopFlags.Stopping;
        using var work = Work();
        keepsEnd = !isRunning;
        Send(EPFlowEventType.FlowStop);
        isDeaf = true;
        OnLeave();
        keepsEnd = false;
    }

    public virtual void OnLeave()
    {
        var node = runningNode;
        if (node is { Status: EPFlowStatus.Running or EPFlowStatus.Stopping })
            Leave(node);
        DropRunningNode();
        isRunning = false;
        ReleaseAnimations();
        if (EPFlowCallLuaBridge.TalkOwner == this)
            EPFlowCallLuaBridge.EndAllTalk(false);
    }

    /// <summary>Ends the flow and gives it back to its pool, as soon as it has finished what it is doing.</summary>
    public void Release()
    {
        if (isReleased)
            return;
        using var work = Work();
        isReleased = true;
        Stop();
    }

    /// <summary>Goes around everything that a flow or one of its elements does by itself or for an event.</summary>
    /// <returns>to be disposed of when that is over</returns>
    internal WorkScope Work() => new(this);

    /// <summary>Leaves a node when nothing can be asked to follow it any more.</summary>
    protected void Leave(EPFlowNode node)
    {
        try
        {
            node.OnLeave();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"[EPFlow] {address} cannot leave node {node.nodeRes?.id}: {e.Message}");
        }
    }

    /// <summary>Gives back a node that has had its turn, or will have none. Listeners stay with the flow.</summary>
    internal void Drop(EPFlowNode? node)
    {
        if (node is { isKept: false } && !IsRunningNode(node))
            EPFlowCacheMgr.Instance.FreeFlowNode(node);
    }

    void DropRunningNode()
    {
        var node = runningNode;
        runningNode = null;
        Drop(node);
    }

    void EndWork()
    {
        if (stopping == EPFlowStopFlags.Set)
            OnStop();
        else if (isReleased)
        {
            invoking = true;
            OnReset();
            invoking = isReleased = false;
            EPFlowCacheMgr.Instance.FreeFlow(this);
        }
    }

    internal readonly ref struct WorkScope
    {
        readonly EPFlow flow;

        public WorkScope(EPFlow flow)
        {
            this.flow = flow;
            IsInner = flow.invoking;
            flow.invoking = true;
            EPFlowCacheMgr.Instance.Hold();
        }

        /// <summary>The flow was at work already.</summary>
        public bool IsInner { get; }

        public void Dispose()
        {
            flow.invoking = IsInner;
            if (!IsInner)
                flow.EndWork();
            EPFlowCacheMgr.Instance.LetGo();
        }
    }
}
