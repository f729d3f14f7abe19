/*
 * Searches a list by linear scan or, in a sorted run, by halving it. The shorter overloads fill in
 * the range and pass it to the full ones, which check it against size_, since spare slots beyond
 * that hold no elements. Value types go to the platform's array search.
 */
namespace DAraz.Pool.Collections;

// Positions are found by identity for references, while Contains asks the elements' own equality.
public static partial class ZListUtils
{
    public static int IndexOf<T>(this ZList<T> list, T item) => IndexOf(list, item, 0, list.size_);

    public static int IndexOf<T>(this ZList<T> list, T item, int index) => IndexOf(list, item, index, list.size_ - index);

    public static int IndexOf<T>(this ZList<T> list, T item, int index, int count)
    {
        // An index equal to the size is allowed and leaves an empty range, so an empty list gives
        // -1 instead of failing.
        CheckIndex(index, list.size_ + 1);
        // Subtracting avoids the overflow that index + count could have. With 5 elements and index
        // 3, a count of 2 still fits and 3 does not.
        if (count < 0 || index > list.size_ - count)
            throw new ArgumentOutOfRangeException(nameof(count));
        if (typeof(T).IsValueType)
            return IsNaN(item) ? -1 : Array.IndexOf(list.items_, item, index, count);

        for (var i = index; i < index + count; i++)
            if (ReferenceEquals(list.items_[i], item))
                return i;
        return -1;
    }

    /// <summary>
    /// An empty list is answered here because its last index would be -1.
    /// </summary>
    public static int LastIndexOf<T>(this ZList<T> list, T item) =>
        list.size_ == 0 ? -1 : LastIndexOf(list, item, list.size_ - 1, list.size_);

    public static int LastIndexOf<T>(this ZList<T> list, T item, int index) =>
        list.size_ == 0 ? -1 : LastIndexOf(list, item, index, index + 1);

    /// <summary>Searches <paramref name="count"/> positions from <paramref name="index"/> downwards.</summary>
    public static int LastIndexOf<T>(this ZList<T> list, T item, int index, int count)
    {
        if (list.size_ == 0)
            return -1;
        CheckIndex(index, list.size_);
        // The walk ends at index - count + 1, which must not fall below 0: from index 4 at most 5
        // positions can be searched.
        if (count < 0 || count > index + 1)
            throw new ArgumentOutOfRangeException(nameof(count));
        if (typeof(T).IsValueType)
            return IsNaN(item) ? -1 : Array.LastIndexOf(list.items_, item, index, count);

        for (var i = index; i > index - count; i--)
            if (ReferenceEquals(list.items_[i], item))
                return i;
        return -1;
    }

    /// <summary>
    /// NaN is not excluded here, so Contains can be true where IndexOf gives -1.
    /// </summary>
    public static bool Contains<T>(this ZList<T> list, T item) => Array.IndexOf(list.items_, item, 0, list.size_) >= 0;

    public static int BinarySearch<T>(this ZList<T> list, T item) => BinarySearch(list, 0, list.size_, item, null);

    public static int BinarySearch<T>(this ZList<T> list, T item, IComparer<T>? comparer) =>
        BinarySearch(list, 0, list.size_, item, comparer);

    /// <summary>The item's position in a sorted run, or the complement of the position where it belongs.</summary>
    public static int BinarySearch<T>(this ZList<T> list, int index, int count, T item, IComparer<T>? comparer)
    {
        CheckRange(list, index, count);
        // A null comparer stands for the elements' own order. In 10, 20, 30 a search for 25 gives
        // -3, the complement of 2.
        return Array.BinarySearch(list.items_, index, count, item, comparer);
    }

    // The plain operator finds no NaN, the platform's search does.
    static bool IsNaN<T>(T item) => item switch
    {
        float f => float.IsNaN(f),
        double d => double.IsNaN(d),
        _ => false,
    };
}
