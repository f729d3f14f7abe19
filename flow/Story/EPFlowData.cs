using DAraz;
using DAraz.Pool;
using Halvor;
using Weftwright.Logic;

namespace Orvex.ZGame.EPFlowGraph;

/// <summary>
/// One run of a flow, or the wish for one. Who wants it rents a record, fills in the number of the flow and its callbacks, and gives
/// the record back when the call that takes it has ended: the manager keeps a copy.
/// </summary>
public sealed class EPFlowData : IObjPooled
{
    public int Id;
    public PresentationEPFlowTableBase? Config;
    public EPFlow? Flow;

    public Action? OnLoad, OnStart;

    /// <summary>The flow will not be played: either this follows or, once it was ready, <see cref="OnStop"/>.</summary>
    public Action? OnStartFail;

    /// <summary>By which port the flow ended, and whether it failed.</summary>
    public Action<int, bool>? OnStop;

    public ZCancelSource? CancelSource;
    public bool IsLoading, IsRunning;

    /// <summary>The wish brings its own <see cref="OnStop"/> for a flow that is loaded already.</summary>
    public bool ResetCallback;

    public bool IsPreload;

    /// <summary>In UTC, as ticks.</summary>
    public long StartTime;

    /// <summary>Tells uses of the record apart.</summary>
    internal int run;

    /// <summary>Somebody has ended the flow while it was at work.</summary>
    internal EPFlowEnding? ending;

    internal ulong ignoredInput;

    static int runs;

    public void RecordStartTime() => StartTime = DateTime.UtcNow.Ticks;

    /// <summary>Seconds, to a tenth.</summary>
    public double GetElapsedTime() => Math.Round((DateTime.UtcNow.Ticks - StartTime) / (double)TimeSpan.TicksPerSecond, 1);

    public void Copy(EPFlowData source)
    {
        (Id, Config, Flow) = (source.Id, source.Config, source.Flow);
        (OnLoad, OnStart, OnStartFail, OnStop) = (source.OnLoad, source.OnStart, source.OnStartFail, source.OnStop);
        (IsLoading, IsRunning, ResetCallback, IsPreload) = (source.IsLoading, source.IsRunning, source.ResetCallback, source.IsPreload);
    }

    public void OnRent()
    {
        CancelSource = ZCancelSource.Rent();
        run = ++runs;
    }

    public void OnRecycle()
    {
        ZCancelSource.Return(ref CancelSource);
        (Id, Config, Flow, ending, ignoredInput) = (0, null, null, null, 0);
        (OnLoad, OnStart, OnStartFail, OnStop) = (null, null, null, null);
        IsLoading = IsRunning = ResetCallback = IsPreload = false;
    }

    public void Recycle() => ZObjectPool<EPFlowData>.Shared.Recycle(this);
}
