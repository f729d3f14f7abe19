/*
 * Adds single items and whole sequences to a list, at its end or in its middle. Where room may be
 * lacking, EnsureCapacity comes before the write and can replace items_, so the array is read from
 * the list again afterwards. Insertion goes through OpenGap, which raises the size but leaves
 * version_ to its callers.
 */
using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

public static partial class ZListUtils
{
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Add<T>(this ZList<T> list, T item)
    {
        var items = list.items_;
        var size = list.size_;
        if ((uint)size < (uint)items.Length)
        {
            list.version_++;
            list.size_ = size + 1;
            items[size] = item;
        }
        else
        {
            AddGrowing(list, item);
        }
    }

    /// <summary>
    /// Kept out of line so that the inlined Add stays small where it is called.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void AddGrowing<T>(ZList<T> list, T item)
    {
        EnsureCapacity(list, list.size_ + 1);
        list.items_[list.size_++] = item;
        list.version_++;
    }

    public static void Insert<T>(this ZList<T> list, int index, T item)
    {
        // The bound is one above the size, so that an index equal to the size appends.
        CheckIndex(index, list.size_ + 1);
        OpenGap(list, index, 1);
        list.items_[index] = item;
        list.version_++;
    }

    public static void AddRange<T>(this ZList<T> list, T[] arr)
    {
        ArgumentNullException.ThrowIfNull(arr);
        Append(list, arr, arr.Length);
    }

    public static void AddRange<T>(this ZList<T> list, ZList<T> srcList)
    {
        ArgumentNullException.ThrowIfNull(srcList);
        Append(list, srcList.items_, srcList.size_);
    }

    public static void AddRange<T>(this ZList<T> list, IEnumerable<T> collection) => InsertRange(list, list.size_, collection);

    /// <summary>Inserts a sequence. It counts as a change even when the sequence is empty.</summary>
    public static void InsertRange<T>(this ZList<T> list, int index, IEnumerable<T> collection)
    {
        ArgumentNullException.ThrowIfNull(collection);
        CheckIndex(index, list.size_ + 1);
        if (collection is ICollection<T> sized)
        {
            InsertSized(list, index, sized);
        }
        else
        {
            // Without a known count each item shifts the tail on its own, and those already
            // inserted stay if the sequence throws midway.
            foreach (var item in collection)
                Insert(list, index++, item);
        }
        list.version_++;
    }

    static void InsertSized<T>(ZList<T> list, int index, ICollection<T> collection)
    {
        var count = collection.Count;
        if (count == 0)
            return;
        // Copied aside first, so that a collection that fails leaves the list as it was.
        var copy = ZArrayPool<T>.Shared.Rent(count);
        collection.CopyTo(copy, 0);
        OpenGap(list, index, count);
        Array.Copy(copy, 0, list.items_, index, count);
        ZArrayPool<T>.Shared.Recycle(copy, true);
    }

    static void Append<T>(ZList<T> list, T[] source, int count)
    {
        if (count == 0)
            return;
        // Compared before EnsureCapacity, which can replace items_ and so hide that a list is
        // being added to itself.
        var own = ReferenceEquals(source, list.items_);
        EnsureCapacity(list, list.size_ + count);
        // Growing gave the old storage away, cleared.
        Array.Copy(own ? list.items_ : source, 0, list.items_, list.size_, count);
        list.size_ += count;
        list.version_++;
    }

    static void OpenGap<T>(ZList<T> list, int index, int count)
    {
        EnsureCapacity(list, list.size_ + count);
        // With 5 elements, index 2 and count 3, elements 2 to 4 move to 5 to 7 and slots 2 to 4
        // are then overwritten. At the end of the list nothing has to move.
        if (index < list.size_)
            Array.Copy(list.items_, index, list.items_, index + count, list.size_ - index);
        list.size_ += count;
    }
}
