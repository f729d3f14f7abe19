using DAraz;
using DAraz.Interface;
using Orvex.Core;
using Orvex.Util;
using Quilmet.ZRpc;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>
/// The clock of the servers, and the heartbeat of the connections to them.
/// Times are Unix milliseconds. Until a server has answered it goes on from the device's clock at the start.
/// </summary>
public sealed partial class ZServerTime : ZSingleton<ZServerTime>, ILifecycle, IUpdate, ILoginLogout
{
    const long SYNC_TIME_DURATION = 5000;

    long lastSyncTicks_;
    long lastSendTime_;
    long serverMs_;
    string serviceTimeZone_ = "";

    /// <summary>Both are set before <see cref="Init"/>.</summary>
    public IServerLink? Link { get; set; }

    public IServerTimeScene? Scene { get; set; }

    /// <summary>The engine's, unless there is another one.</summary>
    public TimeProvider Clock { get => field ?? Time.Clock; init; }

    /// <summary>While set, neither the clock nor what follows it is brought up to date. Ends with the player's scene data.</summary>
    public bool PauseSyncTime { get; set; } = true;

    /// <summary>IANA id of the servers' time zone; empty before the sign-in.</summary>
    public string ServiceTimeZone
    {
        get => serviceTimeZone_;
        set => serviceTimeZone_ = ZTimeUtils.ConvertToIANATimeZoneId(value);
    }

    long Now => GetUtcMs(Clock.GetUtcNow().UtcDateTime);

    public static long GetUtcMs(DateTime time) => (long)Math.Round((time - DateTime.UnixEpoch).TotalMilliseconds);

    public long GetServerTime() => serverMs_ + Ticks - lastSyncTicks_;

    public void Init()
    {
        RestartClock();
        if (Link != null)
            StartHeartbeat(Link);
    }

    public void Update(float deltaTime)
    {
        if (PauseSyncTime || !GameContext.IsGameEntered || Link == null || Scene is not { IsSwitching: false, IsClientScene: false }
            || !Link.GetChannel(ChannelType.World).IsConnected)
            return;
        var now = Now;
        if (now < lastSendTime_ || now - lastSendTime_ >= SYNC_TIME_DURATION)
            SyncServerTime(now);
        if (now - lastCheckHourlyTime_ >= CHECK_HOURLY_DURATION)
        {
            CheckIsHourly(Scene);
            lastCheckHourlyTime_ = WholeMinute(now);
        }
        UpdateWeatherTime(Scene);
    }

    /// <summary>Asks for the time at once; until the answer comes the clock goes on as it was.</summary>
    public void ForceSyncServerTime()
    {
        var now = Now;
        serverMs_ = GetServerTime();
        lastSyncTicks_ = Ticks;
        SyncServerTime(now);
    }

    public void UpdateServerTime(long clientMilliseconds, long serverMilliseconds)
    {
        lastSyncTicks_ = Ticks;
        serverMs_ = serverMilliseconds;
        Scene?.ReportNetLatency((int)GetDelayTime());
    }

    public void OnLogin() { }

    public void OnLogout()
    {
        serviceTimeZone_ = "";
        RestartClock();
        PauseSyncTime = true;
    }

    public void UnInit()
    {
        StopHeartbeat();
        lastHour_ = -1;
    }

    void RestartClock()
    {
        serverMs_ = lastSendTime_ = Now;
        lastSyncTicks_ = Ticks;
        ForgetHours(serverMs_);
    }

    void SyncServerTime(long syncTime)
    {
        lastSendTime_ = Now;
        try
        {
            Link?.RequestServerTime(syncTime);
        }
        catch (Exception e)
        {
            if (!PauseSyncTime && Scene?.IsSwitching != true)
                ZDebug.LogError(e, e.Message);
        }
    }
}
