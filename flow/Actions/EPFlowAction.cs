using DAraz.Pool;
using MemoryPack;
using VeltEngine;

namespace Weftwright.Logic;

/// <summary>
/// Something that a node does. It says itself when it is done; whoever runs it leaves it then, or earlier. Steps of quests run actions
/// without a node.
/// </summary>
public partial class EPFlowAction : FlowElement
{
    internal EPFlowNode? node;
    protected EPFlowStatus status;

    /// <summary>The step of a quest on whose behalf it runs.</summary>
    internal int stepId;

    [MemoryPackIgnore] public EPFlowStatus Status => status;
    [MemoryPackIgnore] public bool IsRunning => status == EPFlowStatus.Running;

    /// <summary>When a track ends it, in seconds on its clock.</summary>
    [MemoryPackIgnore] public float LeaveTime => actionRes!.enterTime + actionRes.duration;

    [MemoryPackIgnore] public EPFlow? CurrentFlow => node?.flow;

    public virtual void OnEnter() => status = EPFlowStatus.Running;

    public virtual void OnTick(float deltaTime) { }

    public virtual void OnPause() { }

    public virtual void OnResume() { }

    public virtual void OnLeave() => status = EPFlowStatus.Finished;

    public void SetToFinish()
    {
        if (status == EPFlowStatus.Running)
            status = EPFlowStatus.Stopping;
    }

    public void SetToInactive() => status = EPFlowStatus.Inactive;

    /// <summary>For actions that are done with one effect.</summary>
    protected void BringAbout<T>(T command) where T : IFlowActionCommand, IObjPooled
    {
        status = EPFlowStatus.Running;
        command.Execute();
        command.Recycle();
        SetToFinish();
    }

    /// <summary>For those who write flows.</summary>
    protected void WriteLine(string output) => EngineConsole.Log($"[Node Id:{node!.Id}],[Action Id:{actionRes!.id}]----------[Output:{output}]");

    internal override void Forget()
    {
        node = null;
        status = EPFlowStatus.Inactive;
        stepId = 0;
    }
}
