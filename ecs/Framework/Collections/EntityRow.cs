namespace Orvex.ZGame.Pure;

/// <summary>
/// Entities in the order they joined, as their storages: loops over components then need not touch the entity objects.
/// Each knows its place and leaves without a search; gaps close when the row is full or mostly empty.
/// </summary>
sealed class EntityRow
{
    public static readonly EntityRow Empty = new();

    int used, living;

    /// <summary>Null where an entity left, and behind the last one.</summary>
    public ZPureComponentStorage?[] Places { get; private set; } = [];

    public void Add(ZPureComponentStorage entity)
    {
        if (used == Places.Length)
            MakeRoom();
        Places[used++] = entity;
        entity.place = used;
        living++;
    }

    public bool Remove(ZPureComponentStorage entity)
    {
        if (entity.place == 0 || Places[entity.place - 1] != entity)
            return false;
        Places[entity.place - 1] = null;
        entity.place = 0;
        living--;
        if (used > 16 && living < used / 4)
            CloseGaps();
        return true;
    }

    public void Clear()
    {
        foreach (var entity in Places)
            if (entity != null)
                entity.place = 0;
        Array.Clear(Places);
        used = living = 0;
    }

    /// <summary>The entity that follows; null at the end, and when the entity last met has left.</summary>
    /// <param name="next">where to look if none was met yet</param>
    public ZPureComponentStorage? After(ZPureComponentStorage? last, int next)
    {
        if (last != null && (next = last.place) == 0)
            return null;
        while (next < used)
            if (Places[next++] is { } entity)
                return entity;
        return null;
    }

    void MakeRoom()
    {
        CloseGaps();
        if (living > Places.Length / 2)
        {
            var grown = Places;
            Array.Resize(ref grown, living * 2);
            Places = grown;
        }
        else if (Places.Length == 0)
            Places = new ZPureComponentStorage?[16];
    }

    void CloseGaps()
    {
        var count = 0;
        foreach (var entity in Places)
            if (entity != null)
            {
                Places[count++] = entity;
                entity.place = count;
            }
        Array.Clear(Places, count, used - count);
        used = count;
    }
}
