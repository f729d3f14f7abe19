using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

/// <summary>The operations of the pooled set. A null reference is an item like any other.</summary>
public static class ZHashSetUtils
{
    /// <returns>False when an equal item is there already.</returns>
    public static bool Add<T>(this ZHashSet<T> hash, T item)
    {
        hash.FindOrAdd(item, out var exists);
        return !exists;
    }

    public static bool Contains<T>(this ZHashSet<T> hash, T item) => !Unsafe.IsNullRef(ref hash.Find(item));

    /// <summary>Finds the item that the set holds in place of an equal one.</summary>
    public static bool TryGetValue<T>(this ZHashSet<T> hash, T equalValue, [MaybeNullWhen(false)] out T actualValue)
    {
        ref var entry = ref hash.Find(equalValue);
        var found = !Unsafe.IsNullRef(ref entry);
        actualValue = found ? entry.key : default;
        return found;
    }

    public static bool Remove<T>(this ZHashSet<T> hash, T item)
    {
        if (!hash.Take(item, out _))
            return false;
        // An emptied set begins again at its first place.
        if (hash.Count == 0)
            hash.Restart();
        return true;
    }

    /// <summary>Removes all items and keeps the storage. It counts as a change even when the set is empty.</summary>
    public static void Clear<T>(this ZHashSet<T> hash)
    {
        if (hash.count_ > 0)
            hash.Reset();
        else
            hash.version_++;
    }

    /// <summary>Swaps the storage for the smallest that fits, and gives that of an empty set back.</summary>
    public static void TrimExcess<T>(this ZHashSet<T> hash)
    {
        if (hash.Count > 0)
        {
            hash.Resize(HashHelpers.GetPrime(hash.Count));
            return;
        }
        hash.Release();
        hash.version_++;
    }

    public static void CopyTo<T>(this ZHashSet<T> hash, T[] array) => CopyTo(hash, array, 0, hash.Count);

    public static void CopyTo<T>(this ZHashSet<T> hash, T[] array, int arrayIndex) => CopyTo(hash, array, arrayIndex, hash.Count);

    /// <summary>Copies the first <paramref name="count"/> items.</summary>
    public static void CopyTo<T>(this ZHashSet<T> hash, T[] array, int arrayIndex, int count)
    {
        HashTable<T, Nothing>.CheckRoom(array, arrayIndex, count);
        if (count == 0)
            return;
        foreach (var item in hash)
        {
            array[arrayIndex++] = item;
            if (--count == 0)
                return;
        }
    }
}
