using System.Globalization;
using DAraz;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.Util;

/// <summary>The clocks of the frame, and moments as texts of the servers' zone or the player's.</summary>
public static class ZTimeUtils
{
    const string DateFormat = "yyyy-MM-dd HH:mm:ss";

    /// <summary>Game time at which the last frame ended. What is stamped with it is compared with nothing else.</summary>
    public static double FrameTime => Time.NowDouble - Time.DeltaTime;

    public static double RealFrameTime => Time.RealtimeSinceStartupDouble;

    static string ServiceTimeZone => ZServerTime.Instance.ServiceTimeZone;

    /// <summary>Null for a negative timestamp. Timestamps are always Unix time.</summary>
    public static string? FormatTimestamp(long timestamp, string format, string timeCulture, bool isClientTimeZone, bool isUnixTime, bool isMs)
    {
        if (timestamp < 0)
            return null;
        var zone = isClientTimeZone ? TimeZoneInfo.Local : TimeZoneInfo.FindSystemTimeZoneById(ServiceTimeZone);
        var moment = isMs ? DateTimeOffset.FromUnixTimeMilliseconds(timestamp) : DateTimeOffset.FromUnixTimeSeconds(timestamp);
        return TimeZoneInfo.ConvertTime(moment, zone).DateTime.ToString(format, CultureInfo.GetCultureInfo(timeCulture));
    }

    /// <summary>The zone's offset at a moment, such as "(UTC+ 8)"; parts of an hour are left out.</summary>
    public static string GetUTCByStamp(long timestamp, bool isClientTimeZone)
    {
        if (timestamp < 0 || !TryFindZone(isClientTimeZone ? GetClienttSystemTimeZone() : ServiceTimeZone, out var zone))
            return "";
        var hours = (int)zone.GetUtcOffset(DateTimeOffset.FromUnixTimeMilliseconds(timestamp)).TotalSeconds / 3600.0;
        return $"(UTC{(hours < 0 ? '-' : '+')} {(int)Math.Abs(hours)})";
    }

    /// <summary>The IANA id of a zone that is named by it or by its Windows id. What is neither becomes the device's zone.</summary>
    public static string ConvertToIANATimeZoneId(string? timeZoneId)
    {
        if (string.IsNullOrEmpty(timeZoneId))
            throw new ArgumentException("Time zone ID cannot be null or empty.", nameof(timeZoneId));
        if (TimeZoneInfo.TryConvertWindowsIdToIanaId(timeZoneId, out var id))
            return id;
        return TryFindZone(timeZoneId, out _) ? timeZoneId : GetClienttSystemTimeZone();
    }

    /// <summary>Unix milliseconds of a date text in the device's zone.</summary>
    public static long Format2Tp(string dateString) =>
        (long)(DateTime.Parse(dateString, null, DateTimeStyles.AssumeLocal | DateTimeStyles.AdjustToUniversal) - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>Unix milliseconds of a "yyyy-MM-dd HH:mm:ss" in a zone.</summary>
    public static bool TryConvertToUnixTimestamp(string? dateTime, string? timeZoneId, out long timestamp)
    {
        timestamp = 0;
        if (string.IsNullOrWhiteSpace(dateTime) || string.IsNullOrWhiteSpace(timeZoneId)
            || !DateTime.TryParseExact(dateTime, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var local)
            || !TryFindZone(ConvertToIANATimeZoneId(timeZoneId), out var zone))
            return false;
        timestamp = ToUnixTicks(local.Ticks, zone) / TimeSpan.TicksPerMillisecond;
        return true;
    }

    public static string GetClienttSystemTimeZone()
    {
        var local = TimeZoneInfo.Local;
        return local.HasIanaId ? local.Id : TimeZoneInfo.TryConvertWindowsIdToIanaId(local.Id, out var id) ? id : "Etc/UTC";
    }

    /// <summary>Unix seconds of a date in the servers' zone, given in ticks.</summary>
    public static long ConvertToUnixTimestamp(long dateTimeStamp)
    {
        if (TryFindZone(ServiceTimeZone, out var zone))
            return ToUnixTicks(dateTimeStamp, zone) / TimeSpan.TicksPerSecond;
        ZDebug.LogError("can not get time zone {0}", ServiceTimeZone);
        return 0;
    }

    static bool TryFindZone(string id, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out TimeZoneInfo? zone)
    {
        zone = null;
        return id.Length > 0 && TimeZoneInfo.TryFindSystemTimeZoneById(id, out zone);
    }

    /// <summary>Of a time that the clocks repeat, the first is meant; one that they skip moves forward by what was skipped.</summary>
    static long ToUnixTicks(long local, TimeZoneInfo zone)
    {
        var before = OffsetAt(local - TimeSpan.TicksPerDay);
        var after = OffsetAt(local + TimeSpan.TicksPerDay);
        var utc = local - (OffsetAt(local - before) != before && OffsetAt(local - after) == after ? after : before);
        return utc - DateTime.UnixEpoch.Ticks;

        long OffsetAt(long ticks) => zone.GetUtcOffset(new DateTime(Math.Clamp(ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc)).Ticks;
    }
}
