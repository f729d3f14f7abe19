using System.Globalization;

namespace VexorServer.World;

/// <summary>Where and when there are fireworks. Days are shorter than ours.</summary>
static class FireworkTables
{
    const float Evening = 20.6f / 24;

    static readonly System.Text.Json.JsonElement settings = SceneTables.File("GlobalTable");
    static readonly int[] scenes = [.. settings.GetProperty("FireworkScene").EnumerateArray().Select(scene => scene.GetInt32())];
    static readonly long day = settings.GetProperty("WholeOneDayTime").GetInt64() * 60;
    static readonly long firstDay = DateTimeOffset.Parse(settings.GetProperty("WeatherStartTime").GetString()!, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal).ToUnixTimeSeconds();

    /// <param name="now">ms</param>
    public static float HourAt(long now) => (float)((now / 1000 - firstDay) % day) / day * 24;

    /// <param name="now">ms</param>
    public static long SecondsUntil(float hour, long now) => (long)((hour - HourAt(now) + 24) % 24 / 24 * day);

    public static bool IsSeenIn(int scene) => scenes.Contains(scene);

    /// <param name="now">ms</param>
    /// <returns>when they began last, in seconds</returns>
    public static long LastEvening(long now)
    {
        var first = firstDay + (long)(day * Evening);
        return first + (now / 1000 - first) / day * day;
    }
}
