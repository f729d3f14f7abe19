using DAraz;
using MemoryPack;
using VeltEngine;

namespace Weftwright.Logic;

/// <summary>
/// A step of a flow. Those of the file are only templates; what runs is a clone, which chooses its successor when it is left and
/// then goes back to its pool.
/// </summary>
public partial class EPFlowNode : FlowElement
{
    /// <summary>The flow that runs it.</summary>
    internal EPFlow flow = null!;

    protected EPFlowStatus status;

    /// <summary>The flow keeps it until it ends.</summary>
    internal bool isKept;

    /// <summary>Called once this use of the node is over.</summary>
    internal Action? onLeave;

    [MemoryPackIgnore] public EPFlowStatus Status => status;

    internal int Id => nodeRes!.id;

    /// <summary>Loads what the node will need, into the flow that is going to play it. Asked of templates.</summary>
    public virtual VeltTask PreloadRes(EPFlow flow, ZCancelSource cancelSource) => VeltTask.Completed;

    public virtual void OnEnter()
    {
        status = EPFlowStatus.Running;
        flow.SetNodeTickCountCache(Id, flow.TickCount);
        flow.Watcher?.OnNodeEnter(this);
    }

    public virtual void OnTick(float deltaTime)
    {
        flow.SetNodeTickCountCache(Id, flow.TickCount);
        flow.Watcher?.OnNodeTick(this);
    }

    public virtual void OnPause() { }

    public virtual void OnResume() { }

    public virtual void OnEvent(EPFlowBaseEvent e, bool tickNow) { }

    /// <summary>Another node takes the flow over; this one is left right after.</summary>
    public virtual void OnListenerBreak() { }

    /// <summary>Only some kinds leave by different ports.</summary>
    public virtual void SetEndPort(int port) { }

    /// <summary>The node is done; the flow leaves it when it comes by.</summary>
    public void SetToFinish()
    {
        if (status == EPFlowStatus.Running)
            status = EPFlowStatus.Stopping;
    }

    public virtual void OnLeave()
    {
        status = EPFlowStatus.Inactive;
        flow.Watcher?.OnNodeLeave(this);
        onLeave?.Invoke();
    }

    /// <summary>Runs an action from beginning to end, however long it would like to go on.</summary>
    public void ExecuteAction(EPFlowAction? action) => action?.Run();

    /// <summary>The same with an action of the file.</summary>
    /// <param name="stepId">the step of a quest that it belongs to</param>
    protected void RunOnce(EPFlowAction? template, int stepId = 0)
    {
        if (EPFlowAction.Clone(template, this) is not { } action)
            return;
        action.stepId = stepId;
        ExecuteAction(action);
        EPFlowCacheMgr.Instance.FreeAction(action);
    }

    /// <summary>Ends the node's part: the flow goes on where the exit leads, unless a listener has taken it elsewhere meanwhile.</summary>
    protected void HandOver(EPFlowTransition? exit)
    {
        if (IsIdle)
            return;
        var next = flow.Clone(exit?.nextNode);
        flow.Watcher?.OnNodeTransition(this, next);
        flow.SetRunningNode(next);
        flow.Drop(this);
    }

    /// <summary>The same by the number of the exit; there may be none with it.</summary>
    protected void HandOver(List<EPFlowTransition>? exits, int index) => HandOver(exits != null && (uint)index < (uint)exits.Count ? exits[index] : null);

    internal override void Forget()
    {
        flow = null!;
        status = EPFlowStatus.Inactive;
        onLeave = null;
        isKept = false;
    }
}
