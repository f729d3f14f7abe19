using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

// Windows follow the calendar of the servers.
partial class ZTimeSchedulerItem
{
    const long Day = 86_400, Week = 7 * Day;

    static TimeZoneInfo Zone => ZServerTime.Instance.ServiceTimeZone is { Length: > 0 } id && TimeZoneInfo.TryFindSystemTimeZoneById(id, out var zone) ? zone : TimeZoneInfo.Utc;

    /// <summary>What the windows repeat after, when it is a fixed time.</summary>
    long Interval => timerInfos_.Count > 0 ? timerInfos_[0].Offsets : 0;

    /// <summary>Finds the windows around the present, when one has passed or the clock was set.</summary>
    void Refresh()
    {
        var now = ZTimeEventSchedulerService.Now;
        if (!timerService_.IsStarted || timerInfos_.Count == 0 || now >= computedFrom_ && now <= computedTo_ || IsOverAt(now - 1))
            return;
        var periodStart = GetPeriodStart(now);
        (computedFrom_, computedTo_) = (now, long.MaxValue);
        foreach (var window in timerInfos_)
        {
            Compute(window, periodStart + window.Offsets, now);
            if (window.IsValid)
                computedTo_ = Math.Min(computedTo_, window.EndTime > 0 ? window.EndTime : window.StartTime - 1);
        }
    }

    void Compute(ScheduleTimerInfo window, long start, long now)
    {
        var previous = start > now ? Math.Max(Step(start, -1), StartTime) : start;
        if (!IsValid(start, EndOf(start), now))
            start = Step(start, 1);
        var end = EndOf(start);
        window.IsValid = IsValid(start, end, now);
        if (end == 0)
            window.TimePointStartTime = previous;
        if (window.IsValid)
            (window.StartTime, window.EndTime) = (start, end);
    }

    long EndOf(long start) => Duration <= 0 ? 0 : EndTime > 0 ? Math.Min(start + Duration, EndTime) : start + Duration;

    /// <summary>A window that the end of the timer cuts short does not take place.</summary>
    bool IsValid(long start, long end, long now) => end > 0 ? now < end && !IsOverAt(end) : now < start && !IsOverAt(start);

    long GetPeriodStart(long now)
    {
        switch (timerType_)
        {
            case ETimerType.TimerType_Day or ETimerType.TimerType_Week or ETimerType.TimerType_Month:
                var local = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(now), Zone);
                var days = timerType_ switch
                {
                    ETimerType.TimerType_Day => 0,
                    ETimerType.TimerType_Week => ((int)local.DayOfWeek + 6) % 7,
                    _ => local.Day - 1,
                };
                return now - days * Day - (long)local.TimeOfDay.TotalSeconds;
            case ETimerType.TimerType_Interval when Interval > 0:
                // The first window begins with the interval that the present lies in.
                var passed = Math.Max(0, now - StartTime + Interval - 1) / Interval;
                return StartTime + (passed - 2) * Interval;
            default:
                return StartTime;
        }
    }

    /// <summary>The same moment of the next or the last period.</summary>
    long Step(long time, int periods) => timerType_ switch
    {
        ETimerType.TimerType_Day => time + periods * Day,
        ETimerType.TimerType_Week => time + periods * Week,
        ETimerType.TimerType_Month => AddMonths(time, periods),
        ETimerType.TimerType_Interval => time + periods * Interval,
        _ => time,
    };

    static long AddMonths(long time, int months)
    {
        var zone = Zone;
        var local = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(time), zone).DateTime.AddMonths(months);
        // Where clocks are set forward, the hour in between is the one after.
        while (zone.IsInvalidTime(local))
            local = local.AddHours(1);
        return new DateTimeOffset(local, zone.GetUtcOffset(local)).ToUnixTimeSeconds();
    }
}
