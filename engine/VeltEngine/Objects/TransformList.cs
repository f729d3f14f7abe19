/*
 * Keeps an array that grows by doubling, of which the first Count slots are in use. As a struct it
 * has to be changed by reference: a copy shares the array but counts for itself.
 */
namespace VeltEngine;

/// <summary>Transforms in sibling order: the children of one, or the roots of a scene.</summary>
struct TransformList
{
    Transform[]? items;

    public int Count { get; private set; }

    public readonly ReadOnlySpan<Transform> Span => items.AsSpan(0, Count);

    public void Reserve(int count) => items ??= count == 0 ? null : new Transform[count];

    public void Add(Transform item)
    {
        if (items == null || Count == items.Length)
            Array.Resize(ref items, Math.Max(4, Count * 2));
        items![Count++] = item;
    }

    public readonly int IndexOf(Transform item)
    {
        for (var i = Count - 1; i >= 0; i--)
            if (ReferenceEquals(items![i], item))
                return i;
        return -1;
    }

    public void Remove(Transform item)
    {
        var at = IndexOf(item);
        if (at < 0)
            return;
        Array.Copy(items!, at + 1, items!, at, --Count - at);
        items![Count] = null!;
    }

    /// <summary>
    /// The old one must be in the list, as an index of -1 throws.
    /// </summary>
    public readonly void Replace(Transform old, Transform item) => items![IndexOf(old)] = item;

    /// <summary>Places outside of the list mean its nearest end.</summary>
    public readonly void Move(Transform item, int to)
    {
        // Moving A to 2 in A, B, C, D shifts B and C down and gives B, C, A, D. The item must be
        // in the list.
        var from = IndexOf(item);
        to = Math.Clamp(to, 0, Count - 1);
        if (from < to)
            Array.Copy(items!, from + 1, items!, from, to - from);
        else
            Array.Copy(items!, to, items!, to + 1, from - to);
        items![to] = item;
    }
}
