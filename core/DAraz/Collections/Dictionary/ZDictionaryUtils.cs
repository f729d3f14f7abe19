using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace DAraz.Pool.Collections;

/// <summary>The operations of the pooled dictionary. An absent key is an error only where nothing else can be answered.</summary>
public static class ZDictionaryUtils
{
    /// <summary>Length of the storage, which is above the number of entries that fit before it grows.</summary>
    public static int GetCapacity<TKey, TValue>(this ZDictionary<TKey, TValue> dict) => dict.entries_?.Length ?? 0;

    public static bool ContainsKey<TKey, TValue>(this ZDictionary<TKey, TValue> dict, TKey key)
    {
        ThrowIfNull(key);
        return !Unsafe.IsNullRef(ref dict.Find(key));
    }

    public static bool TryGetValue<TKey, TValue>(
        this ZDictionary<TKey, TValue> dict, TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        ThrowIfNull(key);
        ref var entry = ref dict.Find(key);
        if (Unsafe.IsNullRef(ref entry))
        {
            value = default;
            return false;
        }
        value = entry.value;
        return true;
    }

    /// <summary>The stored value itself, to change it in place. The reference holds until the dictionary grows or the key is removed.</summary>
    public static ref TValue GetValueRef<TKey, TValue>(this ZDictionary<TKey, TValue> dict, TKey key)
    {
        ThrowIfNull(key);
        ref var entry = ref dict.Find(key);
        if (Unsafe.IsNullRef(ref entry))
            throw new KeyNotFoundException("The given key was not present in the dictionary.");
        return ref entry.value;
    }

    /// <summary>Fails when the key is there already.</summary>
    public static void Add<TKey, TValue>(this ZDictionary<TKey, TValue> dict, TKey key, TValue value)
    {
        if (!TryAdd(dict, key, value))
            ThrowDuplicate(key, value);
    }

    /// <returns>False when the key is there already, with the value that it had.</returns>
    public static bool TryAdd<TKey, TValue>(this ZDictionary<TKey, TValue> dict, TKey key, TValue value)
    {
        ThrowIfNull(key);
        ref var stored = ref dict.FindOrAdd(key, out var exists);
        if (!exists)
            stored = value;
        return !exists;
    }

    public static bool Remove<TKey, TValue>(this ZDictionary<TKey, TValue> dict, TKey key)
    {
        ThrowIfNull(key);
        if (!dict.Take(key, out var value))
            return false;
        dict.RecycleValue(value);
        return true;
    }

    /// <summary>Removes all entries and keeps the storage.</summary>
    public static void Clear<TKey, TValue>(this ZDictionary<TKey, TValue> dict)
    {
        if (dict.count_ == 0)
            return;
        try
        {
            dict.RecycleValues();
        }
        finally
        {
            dict.Reset();
        }
    }

    public static bool ContainsValue<TKey, TValue>(this ZDictionary<TKey, TValue> dict, TValue value)
    {
        foreach (ref readonly var stored in dict.Values)
            if (EqualityComparer<TValue>.Default.Equals(stored, value))
                return true;
        return false;
    }

    static void ThrowDuplicate<TKey, TValue>(TKey key, TValue value) =>
        throw new ArgumentException($"duiplicate key on add key:{key} value:{value}");

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static void ThrowIfNull<TKey>(TKey key)
    {
        if (key == null)
            Throw();
        static void Throw() => throw new ArgumentNullException();
    }
}
