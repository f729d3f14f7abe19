namespace VexorServer.World;

static class CharacterId
{
    /// <summary>Clients take a character whose id has this bit for one that the server plays.</summary>
    const int Played = 1 << 10;

    /// <summary>A different id for each number, without that bit.</summary>
    public static long Of(int number) => (long)(number & -Played) << 1 | (uint)number & Played - 1;
}
