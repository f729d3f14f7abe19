/*
 * Checks when timers run and which window they show, by setting the server's clock and asking. The
 * first two tests use the scheduler alone; the third puts ZCfgTimerService on top of it and sends
 * timers as the server would. Times are written as hours from one fixed midnight: At turns them
 * into seconds, and SetTime moves the clock there. The clock is shared, so each test sets it
 * before it adds a timer.
 */
using Orvex.Utility;
using Orvex.ZGame;
using Zproto;

namespace World.Tests;

public sealed class TimerTests
{
    // Monday, 15 January 2024 in the zone of the servers.
    const long Midnight = 1705244400, Hour = 3600, Day = 24 * Hour;

    readonly ZTimeEventSchedulerService scheduler = new();

    public TimerTests()
    {
        // The zone is set before the scheduler starts, because days, weeks and months begin at
        // midnight in that zone.
        ZServerTime.Instance.ServiceTimeZone = "Asia/Tokyo";
        scheduler.StartScheduler();
    }

    /// <summary>Hours from that midnight on: when it is, how the timer is set, and the window that it shows.</summary>
    [Theory]
    [InlineData(15, ETimerType.TimerType_Day, 10, 1, 0, 34, 35, false)]                  // today's has passed
    [InlineData(15, ETimerType.TimerType_Day, 15, 1, 0, 15, 16, true)]
    [InlineData(15, ETimerType.TimerType_Day, 10, 0, 0, 10, 0, true)]                    // a moment lasts until the next
    [InlineData(8, ETimerType.TimerType_Day, 10, 0, 0, -14, 0, true)]
    [InlineData(15, ETimerType.TimerType_Day, 15, 2, 16, 0, 0, false)]                   // the end cuts it short
    [InlineData(30, ETimerType.TimerType_Week, 0, 24, 0, 168, 192, false)]
    [InlineData(30, ETimerType.TimerType_Week, 24, 24, 0, 24, 48, true)]
    [InlineData(30, ETimerType.TimerType_Month, 0, 24, 0, 24 * 17, 24 * 18, false)]      // 1 February
    [InlineData(5.5, ETimerType.TimerType_Interval, 1, 0.25, 0, 6, 6.25, false)]
    public void A_timer_shows_the_present_window_or_the_next(
        double now, ETimerType type, double offset, double duration, double end, double expectedStart, double expectedEnd, bool isRunning)
    {
        SetTime(now);
        const long always = Midnight - 100 * Day;
        // An interval is counted from its start, so it needs a known one: every hour from midnight
        // gives 6 as the next after 5.5. The other kinds start 100 days earlier, so that their
        // start cuts nothing off.
        var start = type == ETimerType.TimerType_Interval ? Midnight : always;
        var id = scheduler.AddTimerInfo(start, end == 0 ? 0 : At(end), (long)(duration * Hour), [(long)(offset * Hour)], type);
        var item = scheduler.GetTimeEventSchedulerItem(id)!;
        Assert.Equal(isRunning, item.IsInTimeRange(0));
        item.GetZCfgTimerStartTime(0, out var from, out var to);
        // A 0 stands for no time at all, not for midnight, both here and for the end that is
        // passed in above.
        Assert.Equal((expectedStart == 0 ? 0 : At(expectedStart), expectedEnd == 0 ? 0 : At(expectedEnd)), (from, to));
    }

    [Fact]
    public void Windows_follow_the_clock_also_when_it_is_set()
    {
        SetTime(9);
        var item = scheduler.GetTimeEventSchedulerItem(scheduler.AddTimerInfo(Midnight - Day, 0, Hour, [10 * Hour], ETimerType.TimerType_Day))!;
        var seen = new List<bool>();
        // The window is 10 to 11 on every day. 34.5 is half past ten on the next day, and the last
        // step sets the clock back, so the item must not cling to the later window.
        foreach (var hour in new[] { 9, 10.5, 12, 34.5, 10.5 })
        {
            SetTime(hour);
            seen.Add(item.IsInTimeRange(0));
        }
        Assert.Equal([false, true, false, true, true], seen);
    }

    [Fact]
    public void The_server_describes_timers_and_tells_how_far_they_are()
    {
        SetTime(0);
        var timers = new ZCfgTimerService(scheduler);
        var heard = new List<int>();
        // Declared before it is assigned, since the callback has to name itself to unregister. It
        // does so while it is being called, and the second callback must still get its turn.
        ZTimeEventSchedulerCallback first = null!;
        first = stage => { heard.Add((int)stage); timers.UnRegisterTimerAction(7, first); };
        timers.RegisterTimerAction(7, first);
        timers.RegisterTimerAction(7, stage => heard.Add(10 * (int)stage));

        // One comes twice, another is of a kind that nobody knows.
        var list = NotifyTimerListParam.Rent();
        list.TimerInfoList.Add(Timer(7, 1, 2));
        list.TimerInfoList.Add(Timer(8, 1, 2, (ETimerType)9));
        list.TimerInfoList.Add(Timer(7, -1, 5));
        timers.AddNewConfigData(list);
        // Hour 0 lies in -1 to 5 but not in 1 to 2, so the later description of timer 7 has
        // replaced the earlier. 8 is of the unknown kind, and 9 was never sent.
        Assert.Equal((true, false, false), (timers.IsInTimeRange(7), timers.IsInTimeRange(8), timers.IsInTimeRange(9)));
        timers.GetZCfgTimerStartEndTime(7, out var hasEnd, out var start, out var end);
        Assert.Equal((true, At(-1), At(5)), (hasEnd, start, end));

        var change = Timer(7, 0, 0);
        change.CurType = ETimerExeType.TimerExeType_Start;
        timers.UpdateNewConfigData(change);
        // The same start again is not passed on. Start is heard as 1 and 10, and the end just as
        // 20, because the first callback has left by then.
        timers.UpdateNewConfigData(change);
        change.CurType = ETimerExeType.TimerExeType_End;
        timers.UpdateNewConfigData(change);
        Assert.Equal([1, 10, 20], heard);
        timers.OnLogout();
        Assert.Null(timers.GetZCfgTimerItem(7));
    }

    static long At(double hours) => Midnight + (long)(hours * Hour);

    static TimerInfo Timer(int id, double start, double end, ETimerType type = ETimerType.TimerType_Point)
    {
        var timer = TimerInfo.Rent();
        (timer.CfgId, timer.TimerType, timer.StartTimestamp, timer.EndTimestamp) = (id, type, At(start), At(end));
        return timer;
    }

    static void SetTime(double hours)
    {
        var now = ZServerTime.GetUtcMs(DateTime.UtcNow);
        // Ties the present moment to the wanted server time. Both are in milliseconds, hence the
        // factor for At, which gives seconds.
        ZServerTime.Instance.UpdateServerTime(now, At(hours) * 1000);
    }
}
