namespace DAraz.Pool;

/// <summary>What the ring-shaped storages have in common.</summary>
static class Ring
{
    /// <summary>A longer array that begins with the <paramref name="count"/> items that stand in the ring from <paramref name="head"/> on.</summary>
    public static T[] Grown<T>(T[]? ring, int head, int count, int capacity)
    {
        var grown = new T[capacity];
        if (ring != null)
            CopyTo(ring, head, count, grown);
        return grown;
    }

    public static void CopyTo<T>(ReadOnlySpan<T> ring, int head, int count, Span<T> target)
    {
        var first = Math.Min(count, ring.Length - head);
        ring.Slice(head, first).CopyTo(target);
        ring[..(count - first)].CopyTo(target[first..]);
    }
}
