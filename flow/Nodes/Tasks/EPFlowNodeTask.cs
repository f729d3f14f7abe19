using VeltEngine;

namespace Weftwright.Logic;

/// <summary>Does one task: a flow of steps, whose end says which nodes follow. There can be several at once.</summary>
public partial class EPFlowNodeTask
{
    public void SyncServerTaskEnd(int taskId) => EngineConsole.Log($"!!!SyncServerTaskEnd = {taskId}");

    public override void OnEnterLogic()
    {
        if (subEPFlow != null)
            return;
        subEPFlow = MakeFlow<TaskStepEPFlow>();
        subEPFlow?.Play(true);
    }

    public override void OnLeaveLogic()
    {
        var ended = subEPFlow;
        subEPFlow = null;
        if (ended != null)
            Follow(subFlowRes?.endportArray?.IndexOf(ended.endPort) ?? -1);
        flow.Drop(this);
        ended?.Release();
    }

    protected override string? FindPath() => subFlowRes?.subFlowPath;

    // A file in the binary form keeps only the single exits.
    void Follow(int exit)
    {
        if (subFlowRes is EPFlowNodeTaskSubFlowRes { multiTrans: var exits })
            foreach (var next in exits?.ElementAtOrDefault(exit)?.nextNodes ?? [])
                Follow(next);
        else
            Follow(subFlowRes?.trans?.ElementAtOrDefault(exit)?.nextNode);
    }

    void Follow(IEPFlowNode? template)
    {
        if (flow.Clone(template) is not { } next)
            return;
        flow.Watcher?.OnNodeTransition(this, next);
        flow.SetRunningNode(next);
    }
}
