namespace Halvor.Table;

/// <summary>The one table of each row type. Look-ups never load.</summary>
public static class ZAllTable
{
    public static readonly Dictionary<Type, ITable> Tables = [];

    /// <summary>Grows whenever what others derived from tables is out of date.</summary>
    public static int Version { get; private set; }

    public static void MarkTableNeedRefreshCache() => Version++;

    /// <summary>Registers an empty table; null when the row type has one with another key type.</summary>
    public static ZTable<Key, Value>? CreateTable<Key, Value>(Func<Value>? creator) where Value : TableRow, ZTableRow<Key>, new()
    {
        if (Tables.TryGetValue(typeof(Value), out var present))
            return present as ZTable<Key, Value>;
        var table = new ZTable<Key, Value>(creator);
        Tables.Add(typeof(Value), Of<Value>.Table = table);
        return table;
    }

    /// <summary>Loads the table of a row type from its files.</summary>
    public static ZTable<Key, Value> InitTable<Key, Value>(Func<Value>? creator = null) where Value : TableRow, ZTableRow<Key>, new()
    {
        var table = CreateTable<Key, Value>(creator) ?? throw new InvalidCastException($"{typeof(Value).Name} has no {typeof(Key).Name} key");
        table.Initialize();
        return table;
    }

    public static ZTable<int, Value>? GetTableInt<Value>(bool AutoLoad) where Value : TableRow, ZTableRow<int>, new() =>
        (ZTable<int, Value>?)Of<Value>.Table;

    public static ZTable<long, Value>? GetTableLong<Value>(bool AutoLoad) where Value : TableRow, ZTableRow<long>, new() =>
        (ZTable<long, Value>?)Of<Value>.Table;

    public static InvalidOperationException Unregistered<Value>() => new($"{typeof(Value).Name} was asked for before the tables were registered");

    /// <summary>The same table for look-ups, which are made all the time.</summary>
    static class Of<Value>
    {
        public static ITable? Table;
    }
}
