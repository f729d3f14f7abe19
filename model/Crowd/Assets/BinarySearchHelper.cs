/*
 * Finds a key among elements sorted by rising keys, halving the range from low to high until it is
 * met or empty.
 */
namespace Orvex.ZGame;

public static class BinarySearchHelper
{
    /// <returns>-1 for none</returns>
    public static int BinarySearch<T, K>(ReadOnlySpan<T> sorted, K key) where T : struct, IBinarySearch<K> where K : IComparable<K>
    {
        for (int low = 0, high = sorted.Length - 1; low <= high;)
        {
            // Keys 2, 5, 9 and key 9: middle 1 is too small, so low becomes 2 and place 2 is
            // returned.
            var middle = (low + high) / 2;
            var order = sorted[middle].Key.CompareTo(key);
            if (order == 0)
                return middle;
            (low, high) = order < 0 ? (middle + 1, high) : (low, middle - 1);
        }
        return -1;
    }
}
