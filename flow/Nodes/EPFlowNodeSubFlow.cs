using DAraz;
using Halvor;
using Halvor.Table;
using VeltEngine;

namespace Weftwright.Logic;

/// <summary>Plays another flow inside this one, and takes the exit that belongs to its end.</summary>
public partial class EPFlowNodeSubFlow
{
    const string Folder = "Resources/";

    protected EPFlow? subEPFlow;

    /// <summary>Entering the node makes flows only of files that have been read.</summary>
    public override async VeltTask PreloadRes(EPFlow flow, ZCancelSource cancelSource)
    {
        if (FindPath() is not { } path || !flow.ExpectSubFlow(path))
            return;
        var token = cancelSource.CreateToken();
        var template = await EPFlowCacheMgr.Instance.GetTemplateFlowAsync(path, token);
        ZCancelSource.ReleaseToken(token);
        foreach (var node in template?.flowRes?.nodes ?? [])
            if (node is EPFlowNodeSubFlow inner)
                await inner.PreloadRes(flow, cancelSource);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        OnEnterLogic();
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        OnTickLogic(deltaTime);
    }

    public override void OnLeave()
    {
        base.OnLeave();
        OnLeaveLogic();
    }

    public virtual void OnEnterLogic()
    {
        if (subEPFlow != null)
            return;
        subEPFlow = EPFlowCacheMgr.Instance.CreateFlow<EPFlow>(FindPath());
        subEPFlow?.Play(true);
    }

    public virtual void OnTickLogic(float delta)
    {
        subEPFlow?.OnTick(delta);
        if (subEPFlow is { IsRunning: false })
            SetToFinish();
    }

    public virtual void OnLeaveLogic()
    {
        var ended = subEPFlow;
        subEPFlow = null;
        var exit = ended == null ? -1 : subFlowRes?.endportArray?.IndexOf(ended.endPort) ?? -1;
        HandOver(subFlowRes?.trans, exit);
        ended?.Release();
    }

    /// <summary>A number stands for a row of the table; otherwise the path is that of the authoring tool.</summary>
    protected virtual string? FindPath()
    {
        if (subFlowRes == null)
            return null;
        if (subFlowRes.subFlowId != 0)
            return PresentationEPFlowTableBase.GetTable(false) is { } table && table.TryGetValue(subFlowRes.subFlowId, out var row, true) ? row.ResPath : null;
        var start = subFlowRes.subFlowPath?.IndexOf(Folder, StringComparison.Ordinal) ?? -1;
        return start < 0 ? null : subFlowRes.subFlowPath![(start + Folder.Length)..];
    }
}
