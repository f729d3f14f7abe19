namespace Sonvex;

/// <summary>Draws one of several for an object, never the same twice in a row.</summary>
sealed class Turns
{
    /// <summary>By what it draws for: a step of an event, or a sound.</summary>
    readonly Dictionary<object, int> last = [];

    public int Next(object of, int count) =>
        last[of] = count == 1 || !last.TryGetValue(of, out var before) ? Random.Shared.Next(count) : (before + 1 + Random.Shared.Next(count - 1)) % count;
}
