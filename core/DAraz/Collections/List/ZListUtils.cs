/*
 * Manages the storage, ranges and order of a pooled list directly through its fields. Growing and
 * trimming both end in SetCapacity, which swaps the array for one from ZArrayPool and hands the
 * former one back. Runs are checked against size_, not the array length, because the slots from
 * size_ on hold no elements.
 */
using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

/// <summary>The operations of the pooled list.</summary>
public static partial class ZListUtils
{
    const int DefaultCapacity = 8;
    const int MaxDoubledCapacity = 1 << 30;

    public static int GetCapacity<T>(this ZList<T> list) => list.items_.Length;

    public static void EnsureCapacity<T>(this ZList<T> list, int min)
    {
        var capacity = list.items_.Length;
        if (capacity >= min)
            return;
        // Doubling keeps copies rare, but a larger min wins: length 8 with min 9 gives 16, with
        // min 40 gives 40. The product is a long because an int could overflow before the cap
        // applies.
        var grown = capacity < DefaultCapacity ? DefaultCapacity : (int)Math.Min(capacity * 2L, MaxDoubledCapacity);
        SetCapacity(list, Math.Max(grown, min));
    }

    /// <summary>Swaps the storage for one of at least this length. Asking for 0 leaves the list without any.</summary>
    public static void SetCapacity<T>(this ZList<T> list, int capacity)
    {
        if (capacity < list.size_)
            throw new ArgumentOutOfRangeException(nameof(capacity), "new capacity is less then old");
        var old = list.items_;
        if (capacity == old.Length)
            return;
        var items = ZArrayPool<T>.Shared.Rent(capacity);
        // Copying and switching items_ come before the old array goes back, since the pool may
        // lend it out again.
        Array.Copy(old, items, list.size_);
        list.items_ = items;
        ZArrayPool<T>.Shared.Recycle(old, true);
    }

    public static void TrimExcess<T>(this ZList<T> list)
    {
        // Length 16 is trimmed at 7 elements and kept at 8.
        if (list.size_ < list.items_.Length / 2)
            SetCapacity(list, list.size_);
    }

    /// <summary>The slot itself, to change an element in place.</summary>
    public static ref T GetItem<T>(this ZList<T> list, int index)
    {
        // As a uint a negative index becomes huge, so one comparison rejects both ends.
        if ((uint)index >= (uint)list.size_)
            throw new IndexOutOfRangeException();
        // The reference stays tied to this array and no longer reaches the list once SetCapacity
        // has swapped it.
        return ref list.items_[index];
    }

    /// <summary>A rented list with a copy of the run. It never owns the elements.</summary>
    public static ZList<T> GetRange<T>(this ZList<T> list, int index, int count)
    {
        CheckRange(list, index, count);
        var range = ZList<T>.Rent(count);
        Array.Copy(list.items_, index, range.items_, 0, count);
        range.size_ = count;
        return range;
    }

    public static void CopyTo<T>(this ZList<T> list, T[] array) => CopyTo(list, array, 0);

    public static void CopyTo<T>(this ZList<T> list, T[] array, int arrayIndex) => CopyTo(list, 0, array, arrayIndex, list.size_);

    public static void CopyTo<T>(this ZList<T> list, int index, T[] array, int arrayIndex, int count)
    {
        // A list that owns its elements may recycle them while the array still refers to them.
        if (list.recyclePooledObj_)
            throw new NotSupportedException("pooled collecton CANNOT copy to array");
        if (list.size_ - index < count)
            throw new ArgumentException(null);
        Array.Copy(list.items_, index, array, arrayIndex, count);
    }

    public static void Reverse<T>(this ZList<T> list) => Reverse(list, 0, list.size_);

    public static void Reverse<T>(this ZList<T> list, int index, int count)
    {
        CheckRange(list, index, count);
        Array.Reverse(list.items_, index, count);
        list.version_++;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void CheckRange<T>(ZList<T> list, int index, int count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        // Subtracting cannot overflow as index + count could: with size 5, index 3 and count 3, 2
        // < 3 throws, while index 5 with count 0 passes.
        if (list.size_ - index < count)
            throw new ArgumentException(null);
    }

    static void CheckIndex(int index, int limit)
    {
        if ((uint)index >= (uint)limit)
            throw new ArgumentOutOfRangeException(nameof(index));
    }
}
