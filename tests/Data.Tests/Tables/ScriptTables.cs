using Halvor.Table;

namespace Data.Tests;

/// <summary>Stands in for the scripts: its tables are dictionaries.</summary>
sealed class ScriptTables : ITableScripts
{
    public sealed class LuaTable : Dictionary<object, object?>, ILuaTable
    {
        public T? Get<T>(string key) => this.GetValueOrDefault(key) is T value ? value : default;
        public void Set<T>(string key, T value) => this[key] = value;
        public void Set<T>(int index, T value) => this[index] = value;
        public void RawSet<TKey, T>(TKey key, T value) => this[key!] = value;
        public void Dispose() { }
    }

    public sealed record Manager(ITable Table, LuaTable Columns);

    public Dictionary<string, Manager> Managers { get; } = [];
    public List<string> Cleared { get; } = [];
    public string? FailFor { get; set; }

    public void Require() { }

    public ILuaTable CreateTable() => new LuaTable();

    public void RegManager(ITable table, string manager, ILuaTable fields) => Managers[manager] = new(table, (LuaTable)fields);

    public void ClearCache(string manager)
    {
        if (manager == FailFor)
            throw new InvalidOperationException("script error");
        Cleared.Add(manager);
    }
}
