using DAraz;
using Halvor;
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
        subEPFlow = MakeFlow<EPFlow>();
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

    /// <exception cref="FlowFileException">It is one of those that this node is played by: that would never come to an end.</exception>
    protected T? MakeFlow<T>() where T : EPFlow
    {
        var path = FindPath();
        for (var at = flow; at != null; at = at.outer)
            if (at.address == path && path != "")
                throw new FlowFileException($"{path} leads into itself.");
        var made = EPFlowCacheMgr.Instance.CreateFlow<T>(path);
        made?.outer = flow;
        return made;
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
