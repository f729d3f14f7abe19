namespace VexorServer.World;

/// <summary>What the sky shows where, by the numbers that the lands' environments give their weathers.</summary>
static class Weathers
{
    const int Pass = 102, Omen = 2;
    const float Begin = 21.5f, End = 4.5f;

    /// <param name="now">ms</param>
    /// <returns>0 for the usual one</returns>
    public static int At(int scene, long now) => scene == Pass && FireworkTables.HourAt(now) is (>= Begin or < End) ? Omen : 0;
}
