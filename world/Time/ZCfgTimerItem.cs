/*
 * Keeps one timer of the server with its state, its windows and the callbacks that wait for a
 * change. The constructor takes start, end, duration and offsets once and hands them to the
 * scheduler service. UpdateNewData takes over a new description and calls the callbacks when the
 * state differs. UnInit comes last, because it removes the scheduler's item and recycles
 * TimerInfo.
 */
using DAraz;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A timer as the server last described it.</summary>
public sealed class ZCfgTimerItem
{
    readonly ITimeEventSchedulerService service_;
    readonly long timeEventSchedulerItemId;
    readonly List<ZTimeEventSchedulerCallback> callback_ = [];
    (long Start, long End) curCycle_, nextCycle_;

    internal ZCfgTimerItem(TimerInfo timer, ITimeEventSchedulerService service)
    {
        (TimerInfo, service_) = (timer.Clone(), service);
        (StartTime, EndTime, Duration) = (timer.StartTimestamp, timer.EndTimestamp, timer.Duration);
        foreach (var offset in timer.OffsetList)
            Offset.Add(offset);
        SetState(timer);
        timeEventSchedulerItemId = service.AddTimerInfo(StartTime, EndTime, Duration, Offset, timer.TimerType);
    }

    public TimerInfo TimerInfo { get; private set; }

    public ETimerExeType CurState { get; private set; }

    public long StartTime { get; }

    public long EndTime { get; }

    public long Duration { get; }

    public int TimerType => (int)TimerInfo.TimerType;

    /// <summary>Of the windows, from the beginning of each period.</summary>
    public List<long> Offset { get; } = [];

    public ZTimeSchedulerItem? TimeEventSchedulerItem => service_.GetTimeEventSchedulerItem(timeEventSchedulerItemId);

    /// <summary>
    /// A callback that is in the list already is not added again, so it runs once for each change
    /// and one removal is enough. Null is ignored.
    /// </summary>
    public void RegisterTimerAction(ZTimeEventSchedulerCallback? callback)
    {
        if (callback != null && !callback_.Contains(callback))
            callback_.Add(callback);
    }

    /// <summary>
    /// A callback that was never registered, or null, changes nothing.
    /// </summary>
    public void UnRegisterTimerAction(ZTimeEventSchedulerCallback? callback) => callback_.Remove(callback!);

    /// <summary>
    /// Both ends belong to the range, and an end below 1 is none. From 100 to 200 the time 200 is
    /// still inside; from 100 to 0 everything from 100 on is.
    /// </summary>
    public bool IsInTimeRange()
    {
        var now = ZTimeEventSchedulerService.Now;
        return now >= StartTime && (EndTime < 1 || now <= EndTime);
    }

    /// <summary>The window that is shown now, or the whole time.</summary>
    public void GetZCfgTimerStartEndTime(out bool hasEnd, out long start, out long end)
    {
        // Offsets mean windows, and windows end, so this is true with them even when EndTime is 0.
        // The running window is shown after a cycle's start, the next one after its end.
        hasEnd = Offset.Count > 0 || EndTime > 0;
        (start, end) = Offset.Count == 0 ? (StartTime, EndTime) : CurState switch
        {
            ETimerExeType.TimerExeType_Cycle_Start => curCycle_,
            ETimerExeType.TimerExeType_Cycle_End => nextCycle_,
            _ => (StartTime, EndTime),
        };
    }

    internal void UpdateNewData(TimerInfo timer)
    {
        // The new copy is in place before the old one is recycled, so TimerInfo does not point to
        // a recycled object. The caller keeps its own.
        var old = TimerInfo;
        TimerInfo = timer.Clone();
        old.Recycle();
        if (timer.CurType == CurState)
            return;
        SetState(timer);
        // Goes through a copy, because a callback may register or remove callbacks, which would
        // break the loop over the list itself.
        foreach (var callback in callback_.ToArray())
        {
            try
            {
                // The cast goes by number, so the values of both enums have to match.
                callback((ETimerTriggerStage)CurState);
            }
            catch (Exception e)
            {
                // A callback that throws is logged, and the others still get their turn.
                ZDebug.LogError(e, "invoke error = " + e.Message);
            }
        }
    }

    internal void UnInit()
    {
        service_.RemoveTimerInfo(timeEventSchedulerItemId);
        TimerInfo.Recycle();
    }

    /// <summary>
    /// The state and both windows are set together, because GetZCfgTimerStartEndTime chooses the
    /// window by the state.
    /// </summary>
    void SetState(TimerInfo timer)
    {
        CurState = timer.CurType;
        curCycle_ = (timer.LastTimeStamp, timer.LastEndTimeStamp);
        nextCycle_ = (timer.NextTimeStamp, timer.NextEndTimeStamp);
    }
}
