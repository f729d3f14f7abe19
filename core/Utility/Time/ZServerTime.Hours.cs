/*
 * Announces turned hours, both of the device's time zone and of the game's own day. Update calls
 * CheckIsHourly once a new minute of the device's clock has begun, and UpdateWeatherTime on every
 * pass that gets that far. Both read GetServerTime and remember the last hour seen, so hour events
 * go out only on a change. ForgetHours has to run when the clock restarts, or hours of the old
 * clock would be compared with the new one.
 */
using DAraz;
using Orvex.Util;
using Zproto;

namespace Orvex.Utility;

public sealed partial class ZServerTime
{
    const long CHECK_HOURLY_DURATION = 60_000;
    const int HoursPerDay = 24;

    int lastHour_ = -1;
    long lastCheckHourlyTime_;
    long weatherStartTime_;
    float weatherCurTime24_;
    int lastWeatherHour_ = -1;
    (string Time, string Zone)? unreadableStart_;

    /// <summary>Hour of the game day, from 0 to below 24.</summary>
    public float GetWeatherCurTime() => weatherCurTime24_;

    /// <summary>How far a dance of this length is for everyone at this moment, from 0 to below 1.</summary>
    public float GetDanceNormalizedTime(float animLength)
    {
        // A FrameTime of 7.5 and a length of 2 make 3.75 rounds, hence 0.75.
        var rounds = ZTimeUtils.FrameTime / animLength;
        return (float)(rounds - Math.Floor(rounds));
    }

    static long WholeMinute(long ms) => ms - ms % 60_000;

    void ForgetHours(long now)
    {
        lastHour_ = lastWeatherHour_ = -1;
        // Cut to the minute, so that checks fall on the start of one: 125,000 becomes 120,000, and
        // the next check comes at 180,000.
        lastCheckHourlyTime_ = WholeMinute(now);
        weatherStartTime_ = 0;
        weatherCurTime24_ = 0;
    }

    void CheckIsHourly(IServerTimeScene scene)
    {
        var hour = DateTimeOffset.FromUnixTimeMilliseconds(GetServerTime()).ToLocalTime().Hour;
        // After a restart the first check only records the hour, as -1 leaves nothing to compare
        // with.
        if (hour != lastHour_ && lastHour_ != -1)
        {
            scene.Publish(EGlobalConditionType.GlobalConditionTypeTimeHour);
            scene.Publish(EGlobalConditionType.GlobalConditionTypeTimerRunning);
            scene.Publish(EGlobalConditionType.GlobalConditionTypeTimerOpen);
        }
        lastHour_ = hour;
        // Goes out at every check, whether the hour has changed or not.
        scene.Publish(EGlobalConditionType.GlobalConditionTypeRecommendPlay);
    }

    void UpdateWeatherTime(IServerTimeScene scene)
    {
        var day = scene.WholeOneDayTime * 60;
        if (day <= 0)
            return;
        var time = (GetServerTime() - WeatherStart(scene)) % (day * 1000);
        // A clock that was reset is years behind.
        if (time < 0)
            time += day * 1000;
        // With a WholeOneDayTime of 48 a day has 2,880 seconds, and 720,000 ms into it make 720 /
        // 2,880 * 24 = 6.
        var hours = time / 1000f / day * HoursPerDay;
        // The last moments of a day round up to the next one.
        weatherCurTime24_ = MathF.Min(hours, MathF.BitDecrement(HoursPerDay));
        var hour = (int)MathF.Floor(weatherCurTime24_);
        if (hour == lastWeatherHour_)
            return;
        lastWeatherHour_ = hour;
        scene.Publish(EGlobalConditionType.GlobalConditionWeatherTime);
    }

    long WeatherStart(IServerTimeScene scene)
    {
        if (weatherStartTime_ != 0)
            return weatherStartTime_;
        var start = (scene.WeatherStartTime, ServiceTimeZone: ServiceTimeZone is "" ? "Etc/UTC" : ServiceTimeZone);
        // A pair of text and zone that failed is not tried again, so the error is logged once and
        // not on every update. The start then stays 0, and days count from the Unix epoch.
        if (start != unreadableStart_ && !ZTimeUtils.TryConvertToUnixTimestamp(start.WeatherStartTime, start.ServiceTimeZone, out weatherStartTime_))
        {
            ZDebug.LogError("WeatherStartTime convert fail, startTime={0}, timeZone={1}", start.WeatherStartTime, start.ServiceTimeZone);
            unreadableStart_ = start;
        }
        return weatherStartTime_;
    }
}
