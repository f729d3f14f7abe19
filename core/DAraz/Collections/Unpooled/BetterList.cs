using System.Diagnostics.CodeAnalysis;

/// <summary>
/// A growable list for hot code: count and storage are open, and the caller decides when storage is cleared or dropped.
/// </summary>
[SuppressMessage("Design", "CA1050", Justification = "scripts name it without a namespace")]
public sealed partial class BetterList<T>
{
    const int MinCapacity = 32;

    public T[]? buffer;
    public int size;

    /// <summary>Bounded by the storage, not by <see cref="size"/>.</summary>
    public T this[int i]
    {
        get => buffer![i];
        set => buffer![i] = value;
    }

    Span<T> Items => buffer.AsSpan(0, size);

    public void PreAllocate(int nSize)
    {
        nSize = Math.Max(nSize, 0);
        if (buffer == null || buffer.Length < nSize)
            Array.Resize(ref buffer, nSize);
    }

    /// <summary>Forgets the items without clearing them and makes room for a run of writes.</summary>
    public void CleanPreWrite(int nSize)
    {
        size = 0;
        PreAllocate(nSize);
    }

    public void Reverse() => Items.Reverse();

    /// <summary>Forgets the items. They stay in the storage until they are overwritten.</summary>
    public void Clear() => size = 0;

    public void ClearAnSetNull()
    {
        Items.Clear();
        size = 0;
    }

    /// <summary>Gives up the storage.</summary>
    public void Release()
    {
        buffer = null;
        size = 0;
    }

    public void Add(T item)
    {
        AllocateMore();
        buffer![size++] = item;
    }

    /// <summary>Inserts an item, or appends it if the index lies behind the end.</summary>
    public void Insert(int index, T item)
    {
        AllocateMore();
        index = Math.Min(index, size);
        Array.Copy(buffer!, index, buffer!, index + 1, size - index);
        buffer![index] = item;
        size++;
    }

    public bool Contains(T item) => IndexOf(item) >= 0;

    public bool Remove(T item)
    {
        var index = IndexOf(item);
        if (index < 0)
            return false;
        RemoveAt(index);
        return true;
    }

    public void RemoveAt(int index) => RemoveAt(index, 1);

    public void RemoveAt(int index, int nCount)
    {
        if (buffer == null || index >= size)
            return;
        nCount = Math.Min(nCount, size - index);
        Array.Copy(buffer, index + nCount, buffer, index, size - index - nCount);
        Items[^nCount..].Clear();
        size -= nCount;
    }

    /// <summary>Blanks an item in place. <see cref="ClearNullItem"/> closes the gaps.</summary>
    public bool SetItemNull(T item)
    {
        var index = IndexOf(item);
        if (index < 0)
            return false;
        buffer![index] = default!;
        return true;
    }

    public void ClearNullItem()
    {
        var items = Items;
        var kept = 0;
        foreach (var item in items)
            if (item != null)
                items[kept++] = item;
        items[kept..].Clear();
        size = kept;
    }

    public T? Pop()
    {
        if (size == 0)
            return default;
        var item = buffer![--size];
        buffer[size] = default!;
        return item;
    }

    /// <summary>The storage itself, cut to the number of items. The list goes on using it.</summary>
    public T[]? ToArray()
    {
        if (size == 0)
            buffer = null;
        else
            Array.Resize(ref buffer, size);
        return buffer;
    }

    public IEnumerator<T> GetEnumerator()
    {
        for (var i = 0; i < size; i++)
            yield return buffer![i];
    }

    int IndexOf(T item) => buffer == null ? -1 : Array.IndexOf(buffer, item, 0, size);

    void AllocateMore()
    {
        if (buffer == null || size == buffer.Length)
            Array.Resize(ref buffer, Math.Max(size * 2, MinCapacity));
    }
}
