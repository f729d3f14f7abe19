using System.Collections;
using DAraz.Interface;

namespace DAraz.Pool.Collections;

/// <summary>
/// A dictionary that is rented instead of allocated. It may own its values: then each one that leaves it goes back to
/// its own pool. The operations are those of <see cref="ZDictionaryUtils"/>.
/// </summary>
public sealed partial class ZDictionary<TKey, TValue>
    : HashTable<TKey, TValue>, IReadOnlyCollection<KeyValuePair<TKey, TValue>>, IObjPooled, ICloneable<ZDictionary<TKey, TValue>>
{
    static readonly ZObjectPool<ZDictionary<TKey, TValue>> pool_ = new(() => new ZDictionary<TKey, TValue>(), 0, 0);

    internal bool recyclePooledObj_;
    KeyCollection? keys_;
    ValueCollection? values_;

    ZDictionary() { }

    /// <summary>An empty dictionary with room for <paramref name="capacity"/> entries, which owns its values if asked to and if their type is pooled.</summary>
    public static ZDictionary<TKey, TValue> Rent(int capacity = 8, bool recyclePooledObj = false, IEqualityComparer<TKey>? comparer = null)
    {
        if (capacity < 1)
            throw new InvalidOperationException("capacity must > 0");
        if (recyclePooledObj && typeof(IObjPooled).IsAssignableFrom(typeof(TKey)))
            throw new NotSupportedException("pooled object CANNOT be key with recyclePooledObj");
        var dict = pool_.Rent();
        dict.recyclePooledObj_ = recyclePooledObj && typeof(IObjPooled).IsAssignableFrom(typeof(TValue));
        dict.comparer_ = comparer ?? DefaultComparer;
        dict.Initialize(capacity);
        return dict;
    }

    static IEqualityComparer<TKey>? DefaultComparer =>
        typeof(TKey).IsValueType ? null
        : typeof(TKey) == typeof(string) ? (IEqualityComparer<TKey>)(object)ZDictionary.StringEqualityCompiler.Default
        : EqualityComparer<TKey>.Default;

    public static void Return(ref ZDictionary<TKey, TValue>? dict) => pool_.Return(ref dict);

    /// <summary>Reading fails for an absent key. Writing adds the key or replaces its value.</summary>
    public TValue this[TKey key]
    {
        get => this.GetValueRef(key);
        set
        {
            ZDictionaryUtils.ThrowIfNull(key);
            ref var stored = ref FindOrAdd(key, out var exists);
            var old = stored;
            stored = value;
            if (!exists)
                return;
            version_++;
            if (recyclePooledObj_ && !ReferenceEquals(old, value))
                RecycleValue(old);
        }
    }

    /// <summary>Live views: they stay with the dictionary and always show what it holds now.</summary>
    public KeyCollection Keys => keys_ ??= new(this);

    public ValueCollection Values => values_ ??= new(this);

    /// <summary>A rented dictionary of the same keys with clones of the values, or with the values themselves where they cannot be cloned.</summary>
    public ZDictionary<TKey, TValue> Clone()
    {
        var clone = pool_.Rent();
        clone.comparer_ = comparer_;
        clone.Initialize(Count);
        var allCloned = true;
        foreach (var (key, value) in this)
        {
            var copy = value;
            if (value is ICloneable<TValue> cloneable)
                copy = cloneable.Clone();
            else if (value != null)
                allCloned = false;
            clone.Add(key, copy);
        }
        // Two owners would give a shared value back twice.
        clone.recyclePooledObj_ = recyclePooledObj_ && allCloned;
        return clone;
    }

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void OnRent() { }

    public void OnRecycle()
    {
        RecycleValues();
        OnIdle();
        recyclePooledObj_ = false;
    }

    public void Recycle() => pool_.Recycle(this);

    /// <summary>Gives owned values back, once no key is found any more: a value that then removes itself must not go back twice.</summary>
    internal void RecycleValues()
    {
        if (!recyclePooledObj_ || count_ == 0)
            return;
        Array.Clear(buckets_!, 0, bucketsLen_);
        for (var i = 0; i < count_; i++)
            RecycleValue(entries_![i].value);
    }

    internal void RecycleValue(TValue value)
    {
        if (recyclePooledObj_)
            (value as IObjPooled)?.Recycle();
    }
}
