using System.Globalization;

namespace VexorServer.World;

/// <summary>Where and when there are fireworks. Days are shorter than ours.</summary>
static class FireworkTables
{
    const float Evening = 20.6f / 24;
    const int OurDay = 24 * 60 * 60;

    static readonly (int[] Scenes, long Day, long FirstDay) times = ContentTables.Read("GlobalTable", row => (row["FireworkScene"].Ints, LengthOf(row["WholeOneDayTime"]), DateOf(row["WeatherStartTime"])))
        .FirstOrDefault(([], OurDay, 0));

    /// <param name="now">ms</param>
    public static float HourAt(long now) => (float)InDay(now / 1000 - times.FirstDay) / times.Day * 24;

    /// <param name="now">ms</param>
    public static long SecondsUntil(float hour, long now) => (long)((hour - HourAt(now) + 24) % 24 / 24 * times.Day);

    public static bool IsSeenIn(int scene) => times.Scenes.Contains(scene);

    /// <param name="now">ms</param>
    /// <returns>when they began last, in seconds</returns>
    public static long LastEvening(long now)
    {
        var first = times.FirstDay + (long)(times.Day * Evening);
        return now / 1000 - InDay(now / 1000 - first);
    }

    /// <summary>What is left without whole days, also before the first one.</summary>
    static long InDay(long seconds) => (seconds % times.Day + times.Day) % times.Day;

    static long LengthOf(TableRow minutes) => minutes.Int > 0 ? minutes.Int * 60L : throw minutes.Misfit("a day has to take some minutes");

    static long DateOf(TableRow text) =>
        DateTimeOffset.TryParse(text.Text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date) ? date.ToUnixTimeSeconds() : throw text.Misfit($"\"{text.Text}\" is no date");
}
