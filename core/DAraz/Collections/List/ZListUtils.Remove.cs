namespace DAraz.Pool.Collections;

// Slots that fall free are cleared, so that spare storage keeps nothing alive.
public static partial class ZListUtils
{
    public static bool Remove<T>(this ZList<T> list, T item)
    {
        var index = IndexOf(list, item);
        if (index < 0)
            return false;
        RemoveAt(list, index);
        return true;
    }

    public static void RemoveAt<T>(this ZList<T> list, int index)
    {
        CheckIndex(index, list.size_);
        RecycleOwned(list, index);
        CloseGap(list, index, 1);
    }

    /// <summary>Moves the last element into the place of the removed one.</summary>
    public static void RemoveAtSwapBack<T>(this ZList<T> list, int index)
    {
        CheckIndex(index, list.size_);
        var removed = list.items_[index];
        var last = --list.size_;
        list.items_[index] = list.items_[last];
        list.items_[last] = default!;
        list.version_++;
        if (list.recyclePooledObj_)
            (removed as IObjPooled)?.Recycle();
    }

    public static void RemoveRange<T>(this ZList<T> list, int index, int count)
    {
        CheckRange(list, index, count);
        if (count == 0)
            return;
        for (var i = index; i < index + count; i++)
            RecycleOwned(list, i);
        CloseGap(list, index, count);
    }

    /// <summary>Removes all elements and keeps the storage. It counts as a change even when the list is empty.</summary>
    public static void Clear<T>(this ZList<T> list)
    {
        if (list.recyclePooledObj_)
            for (var i = list.size_ - 1; i >= 0; i--)
                RecycleOwned(list, i);
        Array.Clear(list.items_, 0, list.size_);
        list.size_ = 0;
        list.version_++;
    }

    static void CloseGap<T>(ZList<T> list, int index, int count)
    {
        list.size_ -= count;
        Array.Copy(list.items_, index + count, list.items_, index, list.size_ - index);
        Array.Clear(list.items_, list.size_, count);
        list.version_++;
    }

    static void RecycleOwned<T>(ZList<T> list, int index)
    {
        if (list.recyclePooledObj_)
            (list.items_[index] as IObjPooled)?.Recycle();
    }
}
