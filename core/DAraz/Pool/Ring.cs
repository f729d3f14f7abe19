namespace DAraz.Pool;

/// <summary>What the ring-shaped storages have in common.</summary>
static class Ring
{
    /// <summary>A longer array that begins with the <paramref name="count"/> items that stand in the ring from <paramref name="head"/> on.</summary>
    public static T[] Grown<T>(T[]? ring, int head, int count, int capacity)
    {
        var grown = new T[capacity];
        if (ring != null)
            CopyTo(ring, head, count, grown, 0);
        return grown;
    }

    public static void CopyTo<T>(T[] ring, int head, int count, Array target, int index)
    {
        var first = Math.Min(count, ring.Length - head);
        Array.Copy(ring, head, target, index, first);
        if (first < count)
            Array.Copy(ring, 0, target, index + first, count - first);
    }

    public static bool Contains<T>(T[] ring, int head, int count, T item)
    {
        var first = Math.Min(count, ring.Length - head);
        return Array.IndexOf(ring, item, head, first) >= 0 || Array.IndexOf(ring, item, 0, count - first) >= 0;
    }

    public static void MoveNext<T>(T[] ring, ref int index)
    {
        if (++index == ring.Length)
            index = 0;
    }
}
