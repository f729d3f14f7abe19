/*
 * Compiles the JSON text of one table or record into the bytes of its file, guided by the schema
 * in the assembly's resources. Compile looks the name up, has Write fill a buffer with the columns
 * through ValueWriter, and hands the buffer to a TableFileWriter, which also receives the pooled
 * values. A value that does not fit its column ends in an InvalidDataException that names the
 * column and, in a table, the row.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using SchemaGen;

namespace Halvor.Table.Compiler;

/// <summary>
/// Table files from text. A table is an array of rows, a record one object; only what differs from zero or empty is written:
/// <code>[{ "Id": 7, "Name": "SceneName7", "Position": [1, 2, 3], "Award": [[1001, 5], [1002, 1]] }]</code>
/// </summary>
public static partial class TextTable
{
    static readonly JsonDocumentOptions options = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    public static TableSchema Schema { get; } = new(name => typeof(TextTable).Assembly.GetManifestResourceStream(name)!);

    /// <summary>
    /// Static initializers run from top to bottom, so Schema has to stand above the two
    /// dictionaries that read it.
    /// </summary>
    static readonly Dictionary<string, TableDefinition> tables = Schema.Tables.ToDictionary(t => t.Name);
    static readonly Dictionary<string, RecordDefinition> records = Schema.Records.ToDictionary(r => r.Name + "Table");

    /// <summary>Names of all files without their suffix.</summary>
    public static IEnumerable<string> Names => records.Keys.Concat(tables.Keys);

    public static string Suffix(string name) => records.ContainsKey(TableName(name)) ? ".glb" : ".ctb";

    /// <param name="name">the file's name without suffix; that of a season file is understood too</param>
    /// <param name="texts">those that localized columns may name; null for any</param>
    public static byte[] Compile(string name, string? text = null, TextPool? texts = null)
    {
        // Without text there is still a file: a record of zeros or a table with no rows.
        using var json = text == null ? null : JsonDocument.Parse(text, options);
        var file = new TableFileWriter();
        var values = new ValueWriter(file, texts);
        if (records.TryGetValue(TableName(name), out var record))
        {
            var bytes = new byte[record.Fields.Sum(f => f.Width)];
            if (json != null)
                Write(values, record.Fields, json.RootElement, bytes);
            return file.ToRecord(bytes);
        }
        if (!tables.TryGetValue(TableName(name), out var table))
            throw new InvalidDataException("there is no table of this name");

        var keys = new HashSet<long>();
        var row = new byte[table.Columns.Sum(c => c.Width)];
        foreach (var element in json?.RootElement.EnumerateArray() ?? default)
        {
            // One buffer serves all rows, and AddRow copies it. Uncleared, a column that this row
            // leaves out would keep the value of the row before.
            Array.Clear(row);
            if (!element.TryGetProperty(table.Columns[0].Name, out var key))
                throw new InvalidDataException($"a row has no {table.Columns[0].Name}: {element}");
            Write(values, table.Columns, element, row, $"{table.Columns[0].Name} {key}, ");
            if (!keys.Add(key.GetInt64()))
                throw new InvalidDataException($"{table.Columns[0].Name} {key} is there twice");
            file.AddRow(key.GetInt64(), row);
        }
        return file.ToTable();
    }

    static void Write(ValueWriter values, TableColumn[] columns, JsonElement row, Span<byte> bytes, string title = "")
    {
        foreach (var property in row.EnumerateObject())
        {
            var column = columns.FirstOrDefault(c => c.Name == property.Name) ?? throw new InvalidDataException($"{title}there is no column {property.Name}");
            try
            {
                values.Write(column, property.Value, bytes);
            }
            catch (Exception e) when (e is InvalidOperationException or FormatException or InvalidDataException)
            {
                // With Id 7 and a Vector3 column Position given as [1, 2], the message reads: Id
                // 7, Position (Vector3) cannot be [1, 2]: a vector of 3 numbers was expected.
                throw new InvalidDataException($"{title}{property.Name} ({column.Type}) cannot be {property.Value}: {e.Message}", e);
            }
        }
    }

    /// <summary>
    /// "Npc_Season2" becomes "Npc", so season files share the definition of their base table.
    /// </summary>
    static string TableName(string name) => SeasonEnding().Replace(name, "");

    [GeneratedRegex(@"_Season\d+$")]
    private static partial Regex SeasonEnding();
}
