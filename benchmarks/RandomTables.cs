/*
 * Builds the compiled bytes of all tables in memory and serves them as an ITableSource. The
 * constructor spreads the rows over the schema's tables, and Row, Value and List fill them from
 * one generator with a fixed seed, so the order of the draws decides the content. Exists and Read
 * only look up what the constructor stored.
 */
using System.Buffers;
using System.Text.Json;
using Halvor.Table;
using Halvor.Table.Compiler;
using SchemaGen;

namespace Benchmarks;

/// <summary>Files with random rows for all tables.</summary>
sealed class RandomTables : ITableSource
{
    readonly Random random = new(1);
    readonly Dictionary<string, byte[]> files = [];

    public int SeasonId => 0;

    public long Size => files.Values.Sum(f => (long)f.Length);

    public RandomTables(int rows)
    {
        var tables = TextTable.Schema.Tables;
        for (var i = 0; i < tables.Length; i++)
        {
            // The difference of two rounded-down running totals, so that the counts add up to
            // exactly rows: 10 rows in 4 tables give 2, 3, 2 and 3.
            var count = rows * (i + 1) / tables.Length - rows * i / tables.Length;
            var text = JsonSerializer.Serialize(Enumerable.Range(1, count).Select(id => Row(tables[i], id)));
            files[tables[i].Name + ".ctb"] = TextTable.Compile(tables[i].Name, text);
        }
        foreach (var name in TextTable.Names.Where(n => TextTable.Suffix(n) == ".glb"))
            files[name + ".glb"] = TextTable.Compile(name);
    }

    // Half of the columns have a value, which is about what configuration looks like.
    Dictionary<string, object> Row(TableDefinition table, int id) =>
        table.Columns.Where((_, i) => i == 0 || random.Next(2) == 0).ToDictionary(c => c.Name, c => c == table.Columns[0] ? id : Value(c.Type));

    /// <summary>
    /// Container types are peeled one layer per call, through List and back: "StringTable" becomes
    /// "StringArray", then "string". The last replacement restores "MLString", which the one before
    /// it has turned into "MLstring".
    /// </summary>
    object Value(string type) => type switch
    {
        "int32" or "int64" or "MLString" => random.Next(1, 1_000_000),
        "float" => random.NextSingle(),
        "bool" => true,
        "string" => $"some/folder/name_{random.Next(2_000)}",
        "Vector2" => List("float", 2),
        "Vector3" => List("float", 3),
        "KVIntInt" => new Dictionary<string, int> { ["1"] = random.Next(), ["2"] = random.Next() },
        "NumberArray" => List("float", random.Next(1, 5)),
        "StringTripleArray" => List("StringTable", 2),
        "NumberTable" => List("NumberArray", random.Next(1, 4)),
        _ when type.EndsWith("Table") => List(type.Replace("Table", "Array"), random.Next(1, 4)),
        _ => List(type.Replace("Array", "").Replace("Int", "int").Replace("String", "string").Replace("MLstring", "MLString"), random.Next(1, 5)),
    };

    object[] List(string type, int count) => [.. Enumerable.Range(0, count).Select(_ => Value(type))];

    public bool Exists(string file) => files.ContainsKey(file);

    // Both sides of a measure begin with the bytes in memory.
    public IMemoryOwner<byte>? Read(string file) => new Lent(files[file]);

    /// <summary>
    /// The array stays with files and is lent again at the next Read, so Dispose has nothing to
    /// give back.
    /// </summary>
    sealed class Lent(byte[] bytes) : IMemoryOwner<byte>
    {
        public Memory<byte> Memory => bytes;

        public void Dispose() { }
    }
}
