namespace Orvex.ZGame;

/// <summary>One window of a timer, or one moment: the present one or the next.</summary>
public sealed class ScheduleTimerInfo
{
    /// <summary>0 before the window is known.</summary>
    public long StartTime;

    /// <summary>0 for a moment.</summary>
    public long EndTime;

    public long Duration;

    /// <summary>From the beginning of the period.</summary>
    public long Offsets;

    /// <summary>It is still to come or takes place.</summary>
    public bool IsValid = true;

    /// <summary>The moment before the next one.</summary>
    public long TimePointStartTime;

    /// <summary>A moment lasts until the next.</summary>
    public bool IsInTimeRange(long curTime) => IsValid && (EndTime > 0
        ? StartTime >= 1 && StartTime <= curTime && curTime <= EndTime
        : TimePointStartTime >= 1 && TimePointStartTime <= curTime);
}
