using DAraz;
using VeltEngine;

namespace Weftwright.Logic;

/// <summary>A flow inside the steps of a quest. While steps are passed through it is not played, and ends as it did before.</summary>
[Reserved]
public partial class EPFlowNodeSubFlowTask
{
    protected int endPort;

    /// <summary>By which port the node ended before; -1 when nobody knows.</summary>
    public virtual int GetCompletedPort(int nodeId) => -1;

    public virtual void SyncServerSubFlowTaskEnd(int nodeId, int endPortId) =>
        EngineConsole.Log($"!!!SyncServerSubFlowTaskEnd = {nodeId} isOfflineRecovery={IsSkipping} endPort={endPort}");

    public override void OnEnterLogic()
    {
        if (subEPFlow != null)
            return;
        subEPFlow = MakeFlow<EPFlow>();
        endPort = GetCompletedPort(Id);
        if (IsSkipping)
            SetToFinish();
        else
            subEPFlow?.Play(true);
    }

    public override void OnLeaveLogic()
    {
        if (IsSkipping)
        {
            LeaveSkipped();
            return;
        }
        if (subEPFlow != null)
            SyncServerSubFlowTaskEnd(Id, subEPFlow.endPort);
        base.OnLeaveLogic();
    }

    protected override string? FindPath() => subFlowRes?.subFlowPath;

    bool IsSkipping => ((TaskStepEPFlow)flow).isSkiping;

    void LeaveSkipped()
    {
        SyncServerSubFlowTaskEnd(Id, endPort);
        var unplayed = subEPFlow;
        subEPFlow = null;
        var exit = unplayed == null ? null : subFlowRes?.trans?.ElementAtOrDefault(subFlowRes.endportArray?.IndexOf(endPort) ?? -1);
        if (exit?.nextNode == null)
            ZDebug.LogError("无法找到后续的出口，跳过逻辑出现问题");
        HandOver(exit);
        unplayed?.Release();
    }
}
