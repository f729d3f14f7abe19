namespace Orvex.ZGame;

/// <summary>
/// Counts who keeps something on an entity, such as hidden or of another material: the first to let go must not take it from the others.
/// </summary>
static class ShowHolders
{
    static readonly Dictionary<(long Uuid, Type What, int Id), int> counts = [];

    public static void Hold(ZEntity entity, Type what, int id = 0)
    {
        counts.TryGetValue((entity.Uuid, what, id), out var count);
        counts[(entity.Uuid, what, id)] = count + 1;
    }

    /// <returns>true if nobody keeps it any more</returns>
    public static bool Release(ZEntity entity, Type what, int id = 0)
    {
        var key = (entity.Uuid, what, id);
        if (!counts.TryGetValue(key, out var count) || count == 1)
            return counts.Remove(key) || count == 0;
        counts[key] = count - 1;
        return false;
    }
}
