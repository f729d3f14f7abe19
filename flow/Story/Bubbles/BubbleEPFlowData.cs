/*
 * Carries the number, callbacks and state of a bubble flow through a pool. A caller's record holds
 * just the wish; the manager copies it into a record of its own, which gets the config, the flow
 * and a run number.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Weftwright.Logic;

namespace Orvex.ZGame.EPFlowGraph;

/// <summary>One run of a bubble flow, or the wish for one: the manager keeps a copy.</summary>
public sealed class BubbleEPFlowData : IObjPooled
{
    public int Id;
    public BubbleEPFlowTableBase? Config;
    public BubbleEPFlow? Flow;
    public Action? OnStart, OnStop;
    public ZCancelSource? CancelSource;
    public bool IsLoading, IsRunning;

    /// <summary>The number of this run, never used again.</summary>
    internal int start;

    public static BubbleEPFlowData Rent() => ZObjectPool<BubbleEPFlowData>.Shared.Rent();

    public static void Return(ref BubbleEPFlowData? data) => ZObjectPool<BubbleEPFlowData>.Shared.Return(ref data);

    /// <summary>
    /// Leaves out CancelSource, which belongs to each record alone, and start, which the manager
    /// assigns.
    /// </summary>
    public void Copy(BubbleEPFlowData source) =>
        (Id, Config, Flow, OnStart, OnStop, IsLoading, IsRunning) = (source.Id, source.Config, source.Flow, source.OnStart, source.OnStop, source.IsLoading, source.IsRunning);

    public void OnRent() => CancelSource = ZCancelSource.Rent();

    /// <summary>
    /// Only drops the reference to Flow, so the manager releases the flow before. Setting start to
    /// 0 shows a load still waiting that its run is over.
    /// </summary>
    public void OnRecycle()
    {
        ZCancelSource.Return(ref CancelSource);
        (Id, Config, Flow, OnStart, OnStop, IsLoading, IsRunning, start) = (0, null, null, null, null, false, false, 0);
    }

    public void Recycle() => ZObjectPool<BubbleEPFlowData>.Shared.Recycle(this);
}
