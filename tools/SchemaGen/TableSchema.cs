using System.Text.Json;

namespace SchemaGen;

/// <summary>A column of a table or a field of a record.</summary>
public sealed record TableColumn(string Name, string Type, string LuaName, int Offset)
{
    /// <summary>Collections that keep localized texts once read.</summary>
    public bool KeepsTexts => Type is "MLStringArray" or "MLStringTable" or "KVIntMLString";

    public string ValueType => Type switch
    {
        "int32" => "int",
        "int64" => "long",
        "MLString" => "string",
        _ => Type,
    };

    public string Read => Type switch
    {
        "int32" => "ReadInt32",
        "int64" => "ReadInt64",
        "float" => "ReadSingle",
        "bool" => "ReadBoolean",
        "string" => "ReadString",
        _ => "Read" + Type,
    };

    public bool IsScalar => Type is "int32" or "int64" or "float" or "bool" or "string" or "MLString";

    public int Width => Type switch
    {
        "bool" => 1,
        "int64" or "Vector2" or "IntNumber" => 8,
        "Vector3" => 12,
        _ => 4,
    };
}

public sealed record TableDefinition(string Name, string Key, string Manager, bool Localized, TableColumn[] Columns, string[]? CompositeKey, (string Member, string Column)? TextIndex, bool SingleSeasonConfig, string ParentFolder)
{
    public string Row => Name + "Base";
}

public sealed record RecordDefinition(string Name, TableColumn[] Fields);

/// <summary>The configuration tables and records, each in the order of registration.</summary>
public sealed class TableSchema
{
    public TableDefinition[] Tables { get; }
    public RecordDefinition[] Records { get; }

    /// <summary>The tables that each scene has of its own.</summary>
    public string[] SceneTables { get; }

    /// <param name="open">opens one of the schema's files by its name</param>
    public TableSchema(Func<string, Stream> open)
    {
        using var order = Open(open, "order");
        var files = order.RootElement.GetProperty("tables").EnumerateArray().Select(t => t[2].GetString()!).Distinct();
        var tables = files.SelectMany(f => ReadTables(open, f)).ToDictionary(t => t.Name);
        Tables = [.. order.RootElement.GetProperty("tables").EnumerateArray().Select(t => tables[t[0].GetString()!])];

        SceneTables = [.. order.RootElement.GetProperty("scene").GetProperty("tables").EnumerateArray().Select(t => t.GetString()!)];

        using var globals = Open(open, "globals");
        var records = globals.RootElement.GetProperty("records").EnumerateArray()
            .Select(r => new RecordDefinition(r.GetProperty("name").GetString()!, Columns(r.GetProperty("name"), r.GetProperty("fields"), r.GetProperty("recordSize"))))
            .ToDictionary(r => r.Name);
        Records = [.. order.RootElement.GetProperty("records").EnumerateArray().Select(r => records[r.GetString()!])];
    }

    static JsonDocument Open(Func<string, Stream> open, string name)
    {
        using var file = open(name + ".json");
        return JsonDocument.Parse(file);
    }

    static TableDefinition[] ReadTables(Func<string, Stream> open, string file)
    {
        using var json = Open(open, file);
        return [.. json.RootElement.GetProperty("tables").EnumerateArray().Select(t => new TableDefinition(
            t.GetProperty("name").GetString()!,
            t.GetProperty("key").GetString()!,
            t.GetProperty("luaManager").GetString()!,
            t.GetProperty("localized").GetBoolean(),
            Columns(t.GetProperty("name"), t.GetProperty("columns"), t.GetProperty("rowSize")),
            t.TryGetProperty("compositeKey", out var composite) ? [composite[0].GetString()!, composite[1].GetString()!] : null,
            t.TryGetProperty("textIndex", out var text) ? (text.GetProperty("member").GetString()!, text.GetProperty("column").GetString()!) : null,
            t.TryGetProperty("singleSeasonConfig", out var single) && single.GetBoolean(),
            t.TryGetProperty("parentFolder", out var parent) ? parent.GetString()! : ""))];
    }

    static TableColumn[] Columns(JsonElement table, JsonElement columns, JsonElement size)
    {
        var offset = 0;
        var result = new List<TableColumn>();
        foreach (var c in columns.EnumerateArray())
        {
            var name = c[0].GetString()!;
            var column = new TableColumn(name, c[1].GetString()!, c.GetArrayLength() > 2 ? c[2].GetString()! : name, offset);
            result.Add(column);
            offset += column.Width;
        }
        if (offset != size.GetInt32())
            throw new InvalidOperationException($"{table.GetString()}: the columns have {offset} bytes, the schema says {size.GetInt32()}");
        return [.. result];
    }
}
