/*
 * Each public method turns its argument into a span, and the private Sort picks the algorithm by
 * length. Short spans go to InsertionSort; longer ones go to IntroSort, which splits them with
 * Partition and gives a piece to HeapSort once its depth budget is spent. No state outlives a
 * call, and the elements move only within the span.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>
/// Sorts in place without allocating. Up to 16 elements keep the order of equal ones.
/// Comparisons may contradict themselves: every element is still there afterwards.
/// </summary>
public static class ZSortUtils
{
    const int INSERTION_SORT_THRESHOLD_ = 16;

    public static void Sort<T>(ZList<T> list, Comparison<T> comparison)
    {
        ArgumentNullException.ThrowIfNull(list);
        Sort(list.RawData.AsSpan(0, list.Count), comparison);
    }

    public static void Sort<T>(List<T> list, Comparison<T> comparison)
    {
        // CollectionsMarshal.AsSpan turns null into an empty span, so without this check a null
        // list would pass silently.
        ArgumentNullException.ThrowIfNull(list);
        Sort(CollectionsMarshal.AsSpan(list), comparison);
    }

    public static void Sort<T>(NativeList<T> list, Comparison<T> comparison) where T : unmanaged
    {
        if (!list.IsCreated)
            throw new ArgumentNullException(nameof(list));
        Sort(list.AsSpan(), comparison);
    }

    public static void SortArray<T>(Span<T> arr, int count, Comparison<T> comparer) => SortArray(arr, 0, count, comparer);

    public static void SortArray<T>(Span<T> arr, int startIdx, int count, Comparison<T> comparison)
    {
        // A null array arrives as a default span, whose reference is null; an empty array has a
        // real reference and passes.
        if (Unsafe.IsNullRef(ref MemoryMarshal.GetReference(arr)))
            throw new ArgumentNullException(nameof(arr));
        // The sum is taken as long, since as int a large startIdx plus count could wrap to a
        // negative number and pass.
        if (startIdx < 0 || (long)startIdx + count > arr.Length)
            throw new ArgumentOutOfRangeException();
        if (count > 1)
            Sort(arr.Slice(startIdx, count), comparison);
    }

    static void Sort<T>(Span<T> span, Comparison<T> comparison)
    {
        // The depth budget is 2 * min(1, 4) = 2 for 17 elements and 2 * min(62, 9) = 18 for 1000.
        if (span.Length <= INSERTION_SORT_THRESHOLD_)
            InsertionSort(span, comparison);
        else
            IntroSort(span, 2 * Math.Min(span.Length / INSERTION_SORT_THRESHOLD_, BitOperations.Log2((uint)span.Length)), comparison);
    }

    /// <summary>
    /// Recurses into the left part and loops on the right one, and both cost a level. If all
    /// elements are equal, each split takes off just the pivot, so the budget is what stops
    /// quadratic work.
    /// </summary>
    static void IntroSort<T>(Span<T> span, int depthLimit, Comparison<T> comparison)
    {
        for (; span.Length > 1; depthLimit--)
        {
            if (depthLimit == 0)
            {
                HeapSort(span, comparison);
                return;
            }
            var pivot = Partition(span, comparison);
            IntroSort(span[..pivot], depthLimit - 1, comparison);
            span = span[(pivot + 1)..];
        }
    }

    /// <summary>
    /// Returns the pivot's final index: smaller elements lie before it, equal and larger ones
    /// after. [5,1,4,2,3] has pivot 4, becomes [1,3,2,4,5] and returns 3.
    /// </summary>
    static int Partition<T>(Span<T> span, Comparison<T> comparison)
    {
        var last = span.Length - 1;
        var pivot = span[last / 2];
        Swap(span, last / 2, last);
        var store = 0;
        for (var i = 0; i < last; i++)
            if (comparison(span[i], pivot) < 0)
                Swap(span, store++, i);
        Swap(span, store, last);
        return store;
    }

    static void HeapSort<T>(Span<T> span, Comparison<T> comparison)
    {
        // Nodes from Length / 2 on have no children, so the heap is built from the last parent
        // back to the root.
        for (var node = span.Length / 2 - 1; node >= 0; node--)
            Heapify(span, node, comparison);
        for (var end = span.Length - 1; end > 0; end--)
        {
            Swap(span, 0, end);
            Heapify(span[..end], 0, comparison);
        }
    }

    /// <summary>
    /// Sinks the element at node until no child is larger. The subtrees below node must be heaps
    /// already.
    /// </summary>
    static void Heapify<T>(Span<T> heap, int node, Comparison<T> comparison)
    {
        while (true)
        {
            var largest = node;
            for (var child = 2 * node + 1; child <= 2 * node + 2 && child < heap.Length; child++)
                if (comparison(heap[child], heap[largest]) > 0)
                    largest = child;
            if (largest == node)
                return;
            Swap(heap, node, largest);
            node = largest;
        }
    }

    static void InsertionSort<T>(Span<T> span, Comparison<T> comparison)
    {
        for (var i = 1; i < span.Length; i++)
        {
            var key = span[i];
            var free = i;
            while (free > 0 && comparison(key, span[free - 1]) < 0)
                free--;
            // Nothing moves before the comparisons are through: one that throws must not cost an element.
            span[free..i].CopyTo(span[(free + 1)..]);
            span[free] = key;
        }
    }

    static void Swap<T>(Span<T> span, int i, int j) => (span[i], span[j]) = (span[j], span[i]);
}
