using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace DAraz.Pool.Collections;

/// <summary>Rents and returns dictionaries without naming their types, and finds text keys by their characters.</summary>
public static partial class ZDictionary
{
    public static void Rent<TKey, TValue>(
        out ZDictionary<TKey, TValue> result, int capacity = 8, bool recyclePooledObj = false, IEqualityComparer<TKey>? comparer = null) =>
        result = ZDictionary<TKey, TValue>.Rent(capacity, recyclePooledObj, comparer);

    public static void Return<TKey, TValue>(ref ZDictionary<TKey, TValue>? dict) => ZDictionary<TKey, TValue>.Return(ref dict);

    public static bool ContainsKey<TValue>(this ZDictionary<string, TValue> dict, ReadOnlySpan<char> key) => FindEntry(dict, key) >= 0;

    public static bool TryGetValue<TValue>(
        this ZDictionary<string, TValue> dict, ReadOnlySpan<char> key, [MaybeNullWhen(false)] out TValue value)
    {
        // The span of an absent text.
        if (Unsafe.IsNullRef(ref MemoryMarshal.GetReference(key)))
            throw new ArgumentNullException();
        var i = FindEntry(dict, key);
        value = i < 0 ? default : dict.entries_![i].value;
        return i >= 0;
    }

    static int FindEntry<TValue>(ZDictionary<string, TValue> dict, ReadOnlySpan<char> key)
    {
        if (dict.comparer_ == null)
            return -1;
        if (dict.comparer_ != StringEqualityCompiler.Default)
            throw new NotSupportedException("only support default string comparer");
        var entries = dict.entries_!;
        var hashCode = StringEqualityCompiler.GetHashCode(key) & int.MaxValue;
        var i = dict.GetBucket(hashCode) - 1;
        while (i >= 0 && (entries[i].hashCode != hashCode || !StringEqualityCompiler.Equals(entries[i].key, key)))
            i = entries[i].next;
        return i;
    }
}
