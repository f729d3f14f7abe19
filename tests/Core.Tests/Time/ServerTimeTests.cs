/*
 * Drives ZServerTime and ZTimeUtils without a network or a real clock. Surroundings plays both the
 * link and the scene, owns the fake device clock, two fake channels and the loop timer, and
 * collects what the service does in one log. A test moves time with Pass, lets a channel Reply,
 * and reads the log with Take, which also empties it. The last test sets its zone on the shared
 * ZServerTime.Instance, from which ZTimeUtils takes it.
 */
using DAraz.Timer;
using Orvex.Core;
using Orvex.Util;
using Orvex.Utility;
using Quilmet.ZNet;
using Quilmet.ZRpc;
using Zproto;

namespace Core.Tests;

public class ServerTimeTests
{
    static readonly DateTimeOffset start = new(2024, 5, 6, 7, 58, 30, TimeSpan.Zero);

    /// <summary>The device's clock can be set; the time that goes by cannot.</summary>
    sealed class Device : TimeProvider
    {
        /// <summary>
        /// Utc and Passed are separate, so a test can set the clock by an hour while the measured
        /// time runs on evenly.
        /// </summary>
        public DateTimeOffset Utc = start;
        public long Passed;

        public override DateTimeOffset GetUtcNow() => Utc;

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => Passed;
    }

    sealed class Channel(string name, List<string> log) : IServerChannel
    {
        public Action? Received;
        public bool Broken;

        public bool IsConnected { get; set; } = true;

        public EchoState EchoState { get; set; }

        public void SendEcho()
        {
            // Throws before it logs or changes the state, so after a failed send the echo still
            // counts as not sent.
            if (Broken)
                throw new InvalidOperationException("broken");
            log.Add(name + " echo");
            EchoState = EchoState.EchoSentNotReceived;
        }

        public void OnEcho(Action received) => Received = received;

        public void Disconnect()
        {
            log.Add(name + " disconnect");
            IsConnected = false;
            EchoState = EchoState.EchoNotSent;
        }

        public void Reply()
        {
            // The state changes first, so the handler already sees the echo as answered.
            EchoState = EchoState.EchoReceived;
            Received?.Invoke();
        }
    }

    sealed class Surroundings : IServerLink, IServerTimeScene
    {
        public readonly List<string> Log = [];
        public readonly Device Device = new();
        public readonly Channel World, Gateway;
        public readonly ZServerTime Time;

        public Surroundings()
        {
            World = new("world", Log);
            Gateway = new("gateway", Log);
            Time = new() { Clock = Device, Link = this, Scene = this, PauseSyncTime = false };
            // Comes before Init, so that work started there finds no context of the test runner to
            // resume on.
            SynchronizationContext.SetSynchronizationContext(null);
            Time.Init();
        }

        public ZTimer LoopTimer { get; } = new();

        public bool IsSwitching { get; set; }

        public bool IsClientScene => false;

        public string WeatherStartTime => "2024-05-06 00:00:00";

        public long WholeOneDayTime => 120;

        public IServerChannel GetChannel(ChannelType type) => type == ChannelType.World ? World : Gateway;

        public void RequestServerTime(long clientMilliseconds) => Log.Add("ask");

        public void UpdatePing(int delayMs) => Log.Add("ping " + delayMs);

        public void Publish(EGlobalConditionType condition) => Log.Add(((int)condition).ToString());

        public void ReportNetLatency(int milliseconds) => Log.Add("latency " + milliseconds);

        public void Pass(int ms)
        {
            // Both clocks move before the timer runs, so callbacks read the new time. An ms that
            // is no multiple of 50 is rounded up: 120 passes 150.
            for (; ms > 0; ms -= 50)
            {
                Device.Passed += 50;
                Device.Utc = Device.Utc.AddMilliseconds(50);
                LoopTimer.Update(50);
            }
        }

        public string[] Take(string part = "")
        {
            var taken = Log.Where(l => l.Contains(part)).ToArray();
            // Entries without the part are dropped as well, so a filtered Take loses the rest of
            // the log.
            Log.Clear();
            return taken;
        }
    }

    [Fact]
    public void Server_time_goes_on_from_the_last_answer()
    {
        var s = new Surroundings();
        Assert.Equal(ZServerTime.GetUtcMs(s.Device.Utc.UtcDateTime), s.Time.GetServerTime());

        s.Time.UpdateServerTime(123, 1_000_000);
        s.Pass(3000);
        Assert.Equal(1_003_000, s.Time.GetServerTime());

        // Asking anew must not take back the time since the last answer.
        s.Time.ForceSyncServerTime();
        Assert.Equal(1_003_000, s.Time.GetServerTime());
        foreach (var hours in (int[])[-1, 2])
        {
            s.Device.Utc = s.Device.Utc.AddHours(hours);
            Assert.Equal(1_003_000, s.Time.GetServerTime());
        }

        s.Time.OnLogout();
        Assert.Equal(ZServerTime.GetUtcMs(s.Device.Utc.UtcDateTime), s.Time.GetServerTime());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-3600)] // the device's clock is set while an echo is under way
    [InlineData(3600)]
    public void Unanswered_echo_ends_the_connection_once(int clockSetBy)
    {
        var s = new Surroundings();
        s.Pass(100);
        Assert.Equal(["gateway echo", "world echo"], s.Take());
        s.Gateway.Reply();
        s.Device.Utc = s.Device.Utc.AddSeconds(clockSetBy);
        // The echo went out at 100 ms; at 5000 it is 4900 ms old and still in time. The next 300
        // ms take it past the limit, and the ping is given as 5000 whatever the device's clock was
        // set to.
        s.Pass(4900);
        Assert.Empty(s.Take("world"));
        s.Pass(300);
        Assert.Equal(["gateway echo", "ping 5000", "world disconnect"], s.Take());
        s.Gateway.Reply();
        s.Pass(3000);
        Assert.Empty(s.Take());
        s.World.IsConnected = true;
        s.Pass(200);
        Assert.Equal(["world echo"], s.Take());
    }

    [Fact]
    public void Answered_echoes_go_out_at_their_pace_and_measure_the_delay()
    {
        var s = new Surroundings();
        s.Pass(100);
        Assert.True(s.Time.IsEchoSentNotReceived());
        s.Pass(50);
        s.World.Reply();
        s.Gateway.Reply();
        Assert.Equal(50, s.Time.GetDelayTime());
        Assert.False(s.Time.IsEchoSentNotReceived());
        Assert.Equal(["ping 50"], s.Take("ping"));
        // By 2100 ms no new echo has gone out, by 2200 the world's has; the gateway's is not due
        // yet.
        s.Pass(1950);
        Assert.Empty(s.Take());
        s.Pass(100);
        Assert.Equal(["world echo"], s.Take());
    }

    [Theory]
    [InlineData(20_000, false)]
    [InlineData(40_000, true)] // a pause protects for half a minute
    public void Pause_keeps_the_connection_of_a_busy_client(int ms, bool lost)
    {
        var s = new Surroundings();
        s.Pass(100);
        s.Time.PauseWorldEcho(true);
        s.Pass(ms);
        Assert.Equal(lost, s.Take().Contains("world disconnect"));
        if (lost)
            return;
        // Ending the pause sends a fresh echo at once, and the full five seconds count from there:
        // still connected after 4900 ms, lost by 5200.
        s.Time.PauseWorldEcho(false);
        Assert.Equal(["world echo"], s.Take());
        s.Pass(4900);
        Assert.Empty(s.Take("disconnect"));
        s.Pass(300);
        Assert.Contains("world disconnect", s.Take());
    }

    [Fact]
    public void Heartbeat_survives_a_failing_step_and_ends_with_the_clock()
    {
        var s = new Surroundings { World = { Broken = true } };
        // The world's send throws, but the gateway still gets its echo and the heartbeat keeps
        // running, so the world's goes out soon after the channel works again.
        s.Pass(300);
        Assert.Equal(["gateway echo"], s.Take());
        s.World.Broken = false;
        s.Pass(100);
        Assert.Equal(["world echo"], s.Take());
        s.Time.UnInit();
        s.Pass(10_000);
        Assert.Empty(s.Take());
    }

    [Fact]
    public void Hours_of_the_clock_and_of_the_game_day_are_announced_once()
    {
        GameContext.IsGameEntered = true;
        var s = new Surroundings();
        s.Time.ServiceTimeZone = "UTC";
        s.Time.Update(0);
        Assert.Equal(["39"], s.Take());
        // From the weather start to 07:58:30 are 28,710 seconds. A game day lasts 120 minutes, or
        // 7200 seconds, so 7110 of the fourth day are gone: 7110 / 7200 * 24 = 23.7.
        Assert.Equal(23.7f, s.Time.GetWeatherCurTime(), 0.001f);

        var announced = new List<string>();
        // The 240 seconds run from 07:58:30 to 08:02:30. A game hour takes 300 seconds, so the
        // last 0.3 hours of the game day end after 90, just as the real clock reaches eight. The
        // replies keep the channels connected meanwhile.
        for (var i = 0; i < 240; i++)
        {
            s.Pass(1000);
            s.Time.Update(0);
            s.World.Reply();
            s.Gateway.Reply();
            announced.AddRange(s.Take().Where(l => char.IsDigit(l[0])));
        }
        Assert.Equal(["53", "13", "8", "9", "53", "39", "53", "53"], announced);
        GameContext.IsGameEntered = false;
    }

    [Theory]
    [InlineData("2024-05-06 07:08:09", "Asia/Shanghai", 1714950489000)]
    [InlineData("2024-05-06 07:08:09", "China Standard Time", 1714950489000)]
    [InlineData("1970-01-01 00:00:00", "UTC", 0L)]
    [InlineData("2024-03-31 02:30:00", "Europe/Berlin", 1711848600000)] // skipped: moves forward to 3:30
    [InlineData("2024-10-27 02:30:00", "Europe/Berlin", 1729989000000)] // there twice: the first
    [InlineData("2024-02-30 10:00:00", "UTC", null)]
    [InlineData("2024-05-06", "UTC", null)]
    [InlineData("2024-05-06 07:08:09", " ", null)]
    public void Date_texts_become_moments_of_their_zone(string text, string zone, long? expected)
    {
        // The result is in milliseconds, and a refused text or zone leaves 0 in timestamp.
        Assert.Equal(expected != null, ZTimeUtils.TryConvertToUnixTimestamp(text, zone, out var timestamp));
        Assert.Equal(expected ?? 0, timestamp);
    }

    [Theory]
    [InlineData("Asia/Shanghai", "(UTC+ 8)")]
    [InlineData("America/St_Johns", "(UTC- 3)")]
    [InlineData("Asia/Kolkata", "(UTC+ 5)")]
    public void Moments_become_texts_of_the_service_zone(string zone, string offset)
    {
        ZServerTime.Instance.ServiceTimeZone = zone;
        // Half hours are cut off towards zero: -3:30 gives 3 behind, and 5:30 gives 5 ahead.
        Assert.Equal(offset, ZTimeUtils.GetUTCByStamp(0, false));
        var local = TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(1000), TimeZoneInfo.FindSystemTimeZoneById(zone));
        Assert.Equal(local.ToString("yyyy-MM-dd HH:mm"), ZTimeUtils.FormatTimestamp(1000, "yyyy-MM-dd HH:mm", "en-US", false, true, false));
        // Local ticks lead back to seconds here, not to milliseconds as in the test above.
        Assert.Equal(1000, ZTimeUtils.ConvertToUnixTimestamp(local.Ticks));
        Assert.Null(ZTimeUtils.FormatTimestamp(-1, "yyyy", "en-US", false, true, true));
        Assert.Equal("", ZTimeUtils.GetUTCByStamp(-1, false));
        ZServerTime.Instance.OnLogout();
    }
}
