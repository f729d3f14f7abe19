namespace VexorServer.World;

/// <summary>What the sky shows where, by the numbers that the lands' environments give their weathers.</summary>
static class Weathers
{
    const int Pass = 102, Bay = 103, Rain = 1, Omen = 2;
    const float OmenBegin = 21.5f, OmenEnd = 4.5f, RainBegin = 14, RainEnd = 16.5f;

    /// <param name="now">ms</param>
    /// <returns>0 for the usual one</returns>
    public static int At(int scene, long now) => (scene, FireworkTables.HourAt(now)) switch
    {
        (Pass, >= OmenBegin or < OmenEnd) => Omen,
        (Bay, >= RainBegin and < RainEnd) => Rain,
        _ => 0,
    };
}
