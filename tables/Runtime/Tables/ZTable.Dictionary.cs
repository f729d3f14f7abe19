/*
 * Lets a table be used as a dictionary from its own key type to its row type. The rows lie in the
 * base class under long keys, so each look-up converts the key with ZTableUtils, and enumeration
 * converts it back. Enumerators and the value collection are structs over the same dictionary, not
 * copies, so they show later changes. Rows leave through Remove, which also releases them.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Halvor.Table;

partial class ZTable<Key, Value> : IDictionary<Key, Value>
{
    public IDictionary<Key, Value> Datas => this;

    public int Count => Rows.Count;
    public bool IsReadOnly => false;
    public ZTableUtils.KeyCollection<Key> Keys => new(Rows);
    public ValueCollection Values => new(Rows);
    ICollection<Key> IDictionary<Key, Value>.Keys => Keys;
    ICollection<Value> IDictionary<Key, Value>.Values => Values;

    public Value this[Key key]
    {
        // Throws for a missing key, where TryGetValue returns false.
        get => (Value)Rows[ZTableUtils.ConvertToLong(key)];
        set
        {
            // A different row under the key is removed first, so that it gets released. Storing
            // the same row again must skip this, or the row would be detached from its file while
            // still in the table. The false keeps a new key from being logged as an error.
            if (TryGetValue(key, out var present, false) && present != value)
                Remove(key);
            Rows[ZTableUtils.ConvertToLong(key)] = value;
        }
    }

    public bool ContainsKey(Key key) => Rows.ContainsKey(ZTableUtils.ConvertToLong(key));
    /// <summary>
    /// Throws when the key is taken.
    /// </summary>
    public void Add(Key key, Value value) => Rows.Add(ZTableUtils.ConvertToLong(key), value);
    /// <summary>
    /// Keeps the present row when the key is taken, and does not tell the caller.
    /// </summary>
    public void TryAdd(Key key, Value val) => Rows.TryAdd(ZTableUtils.ConvertToLong(key), val);
    bool IDictionary<Key, Value>.TryGetValue(Key key, [MaybeNullWhen(false)] out Value value) => TryGetValue(key, out value, false);

    /// <summary>Takes a row out, which can then no longer be read.</summary>
    public bool Remove(Key key)
    {
        if (!Rows.Remove(ZTableUtils.ConvertToLong(key), out var row))
            return false;
        // Takes the row out of its index, if it has one, and detaches it from the file. References
        // held elsewhere lose their data too.
        Release(row);
        return true;
    }

    public void Add(KeyValuePair<Key, Value> item) => Add(item.Key, item.Value);
    /// <summary>
    /// Compares references: an equal-looking row that is another object does not count.
    /// </summary>
    public bool Contains(KeyValuePair<Key, Value> item) => TryGetValue(item.Key, out var row, false) && row == item.Value;
    public bool Remove(KeyValuePair<Key, Value> item) => Contains(item) && Remove(item.Key);
    public void CopyTo(KeyValuePair<Key, Value>[] array, int arrayIndex) => throw new NotImplementedException();

    /// <summary>
    /// A foreach on the table itself uses this struct without boxing; going through the interfaces
    /// boxes it.
    /// </summary>
    public Enumerator GetEnumerator() => new(Rows);
    IEnumerator<KeyValuePair<Key, Value>> IEnumerable<KeyValuePair<Key, Value>>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(Dictionary<long, TableRow> rows) : IEnumerator<KeyValuePair<Key, Value>>
    {
        /// <summary>
        /// Must not become readonly: MoveNext would then advance a copy and the loop would never
        /// end.
        /// </summary>
        Dictionary<long, TableRow>.Enumerator cursor = rows.GetEnumerator();

        /// <summary>
        /// The cast is unchecked. It holds because rows enter only through members that take or
        /// create a Value.
        /// </summary>
        public readonly KeyValuePair<Key, Value> Current =>
            new(ZTableUtils.ConvertToKey<Key>(cursor.Current.Key), Unsafe.As<Value>(cursor.Current.Value));

        readonly object IEnumerator.Current => Current;
        public bool MoveNext() => cursor.MoveNext();
        /// <summary>
        /// Starts over with a new cursor, since the dictionary's own enumerator offers Reset only
        /// through its interface.
        /// </summary>
        public void Reset() => cursor = rows.GetEnumerator();
        public readonly void Dispose() { }
    }

    /// <summary>
    /// A live, read-only view: rows are added and removed through the table.
    /// </summary>
    public readonly struct ValueCollection(Dictionary<long, TableRow> rows) : ICollection<Value>
    {
        public int Count => rows.Count;
        public bool IsReadOnly => true;

        public void Add(Value item) => throw new NotImplementedException();
        public void Clear() => throw new NotImplementedException();
        public bool Contains(Value item) => throw new NotImplementedException();
        public void CopyTo(Value[] array, int arrayIndex) => throw new NotImplementedException();
        public bool Remove(Value item) => throw new NotImplementedException();

        public ValueEnumerator GetEnumerator() => new(rows);
        IEnumerator<Value> IEnumerable<Value>.GetEnumerator() => GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    public struct ValueEnumerator(Dictionary<long, TableRow> rows) : IEnumerator<Value>
    {
        Dictionary<long, TableRow>.Enumerator cursor = rows.GetEnumerator();

        /// <summary>
        /// Unchecked like the cast in Enumerator, and relying on the same rule.
        /// </summary>
        public readonly Value Current => Unsafe.As<Value>(cursor.Current.Value);
        readonly object IEnumerator.Current => Current;
        public bool MoveNext() => cursor.MoveNext();
        public void Reset() => cursor = rows.GetEnumerator();
        public readonly void Dispose() { }
    }
}
