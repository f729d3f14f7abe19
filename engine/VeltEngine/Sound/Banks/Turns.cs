namespace Sonvex;

/// <summary>Draws one of several, never the same twice in a row.</summary>
sealed class Turns
{
    int last = -1;

    public int Next(int count) =>
        last = last < 0 || count == 1 ? Random.Shared.Next(count) : (last + 1 + Random.Shared.Next(count - 1)) % count;
}
