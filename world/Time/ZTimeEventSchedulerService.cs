/*
 * Hands out timers under ids of its own and holds them until RemoveTimerInfo or UnInit; logout
 * keeps them. Its items read IsStarted and Now from here, and leave their windows uncomputed until
 * StartScheduler was called.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Knows when something that repeats takes place.</summary>
public sealed class ZTimeEventSchedulerService : ZSingleton<ZTimeEventSchedulerService>, ITimeEventSchedulerService, ILifecycle, ILoginLogout
{
    /// <summary>
    /// Counted up before use, so the first id is 1. UnInit does not reset it, which keeps an old id
    /// from naming a new timer.
    /// </summary>
    static long customTimerId_;

    readonly Dictionary<long, ZTimeSchedulerItem> timerInfos_ = new(64);

    /// <summary>Without the server's clock nobody can tell anything.</summary>
    public bool IsStarted { get; private set; }

    /// <summary>Of the servers, in seconds.</summary>
    internal static long Now => ZServerTime.Instance.GetServerTime() / 1000;

    public void Init() { }

    public void OnLogin() { }

    public void OnLogout() { }

    public void UnInit() => timerInfos_.Clear();

    public void StartScheduler() => IsStarted = true;

    public ZTimeSchedulerItem? GetTimeEventSchedulerItem(long id) => timerInfos_.GetValueOrDefault(id);

    public long AddTimerInfo(long startTime, long endTime, long duration, List<long>? offset, ETimerType timeType)
    {
        var id = ++customTimerId_;
        timerInfos_.Add(id, new(id, startTime, endTime, duration, offset, timeType, this));
        return id;
    }

    /// <summary>
    /// An unknown id, or one removed before, only logs an error.
    /// </summary>
    public void RemoveTimerInfo(long id)
    {
        if (!timerInfos_.Remove(id))
            ZDebug.LogError("没有找到定时器{0}", id);
    }
}
