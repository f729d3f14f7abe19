/*
 * Answers whether a timer runs at a given second and when its windows begin and end. Without
 * offsets the timer runs from StartTime to EndTime, where an EndTime of 0 means no end. With
 * offsets each has its own window, which Refresh moves along with the server's clock before a
 * query reads it.
 */
using System.Text;
using DAraz;
using Zproto;

namespace Orvex.ZGame;

/// <summary>When a timer runs: always between its ends, or in windows that come back in every period.</summary>
public sealed partial class ZTimeSchedulerItem
{
    /// <summary>Names the timer in the log.</summary>
    public long ConfigId;

    readonly ETimerType timerType_;
    readonly ZTimeEventSchedulerService timerService_;
    readonly List<ScheduleTimerInfo> timerInfos_;

    // Between these times the windows are as they were computed.
    long computedFrom_, computedTo_ = -1;

    internal ZTimeSchedulerItem(long id, long startTime, long endTime, long duration, List<long>? offsets, ETimerType timerType, ZTimeEventSchedulerService service)
    {
        (Id, StartTime, EndTime, Duration, timerType_, timerService_) = (id, startTime, endTime, duration, timerType, service);
        var isKnown = timerType is >= ETimerType.TimerType_Point and <= ETimerType.TimerType_Interval;
        // Window i belongs to offset i, and null offsets give a timer without windows.
        timerInfos_ = offsets?.ConvertAll(offset => new ScheduleTimerInfo { Duration = duration, Offsets = offset, IsValid = isKnown }) ?? [];
        // An unknown type does no harm without offsets, as the two ends alone decide then.
        if (isKnown || timerInfos_.Count == 0)
            return;
        ZDebug.LogError("Invalid timer type: {0}", timerType);
        // As computedFrom_ is 0, the windows now count as computed for all times from 0 on, so
        // Refresh leaves them invalid.
        computedTo_ = long.MaxValue;
    }

    public long Id { get; }

    public int TimerType => (int)timerType_;

    public long StartTime { get; }

    public long EndTime { get; }

    public long Duration { get; }

    /// <param name="curTime">0 for now</param>
    public bool IsInTimeRange(long curTime)
    {
        Refresh();
        if (curTime == 0)
            curTime = ZTimeEventSchedulerService.Now;
        // The end itself still counts: with an EndTime of 100, second 100 is in range and 101 is
        // not.
        return timerInfos_.Count > 0 ? timerInfos_.Exists(window => window.IsInTimeRange(curTime)) : curTime >= StartTime && !IsOverAt(curTime - 1);
    }

    /// <summary>The window of this offset, or the first.</summary>
    public void GetZCfgTimerStartTime(int offsetIndex, out long startTime, out long endTime)
    {
        // The cast below makes a negative index huge, so -1 and an index past the end both lead to
        // window 0.
        Refresh();
        (startTime, endTime) = timerInfos_.Count == 0 ? (StartTime, EndTime) : EndsOf(timerInfos_[(uint)offsetIndex < (uint)timerInfos_.Count ? offsetIndex : 0]);
    }

    /// <summary>
    /// Gives null for a bad index, not the first window. The caller gets the item's own window,
    /// which later refreshes rewrite.
    /// </summary>
    public ScheduleTimerInfo? GetScheduleTimerInfo(int offsetIndex)
    {
        Refresh();
        return (uint)offsetIndex < (uint)timerInfos_.Count ? timerInfos_[offsetIndex] : null;
    }

    public void GetZCfgTimerStartEndTimeList(List<long>? startTimeList, List<long>? endTimeList)
    {
        if (startTimeList == null || endTimeList == null)
            return;
        startTimeList.Clear();
        endTimeList.Clear();
        // Without windows one round still runs and adds the timer's own ends.
        for (var i = 0; i < Math.Max(1, timerInfos_.Count); i++)
        {
            GetZCfgTimerStartTime(i, out var start, out var end);
            startTimeList.Add(start);
            endTimeList.Add(end);
        }
    }

    void debugLogTimeInfos()
    {
        var text = new StringBuilder($"configId = {ConfigId}\nstartTime = {StartTime}\nendTime = {EndTime}\n");
        for (var i = 0; i < timerInfos_.Count; i++)
            text.Append($"cycStartTime[{i}] = {timerInfos_[i].StartTime}\ncycEndTime[{i}] = {timerInfos_[i].EndTime}\n");
        ZDebug.LogError(text.ToString());
    }

    /// <summary>
    /// A window that ends at 0 is a moment without length. Its StartTime is the next occurrence, so
    /// the latest one is given from TimePointStartTime.
    /// </summary>
    static (long, long) EndsOf(ScheduleTimerInfo window) => (window.EndTime == 0 ? window.TimePointStartTime : window.StartTime, window.EndTime);

    /// <summary>Whether the timer has ended for good by then.</summary>
    bool IsOverAt(long time) => EndTime > 0 && time >= EndTime;
}
