namespace SchemaGen;

/// <summary>Plain classes with the columns of each table, for measures that compare tables with deserialized objects.</summary>
static class TableObjectFamily
{
    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        var tables = new TableSchema(name => File.OpenRead(Path.Combine(schema, "tables", name))).Tables;
        var source = new Source().Line("using Halvor;").Line("using MemoryPack;").Line().Line("namespace Benchmarks;").Line();
        foreach (var table in tables)
        {
            source.Line("[MemoryPackable]").Line($"public sealed partial class {table.Name}Object").Line("{");
            foreach (var c in table.Columns)
                source.Line($"public {Type(c)} {Source.Name(c.Name)};");
            source.Line().Line($"public static {table.Name}Object From({table.Row} row) => new()").Line("{");
            foreach (var c in table.Columns)
                source.Line($"{Source.Name(c.Name)} = {Value(c)},");
            source.Line("};").Line("}").Line();
        }
        source.Line("partial class TableObjects").Line("{").Line("static readonly Packer[] packers =").Line("[");
        foreach (var table in tables)
            source.Line($"new Packer<{table.Name}Object>(() => [.. {table.Row}.Rows.Values.Select({table.Name}Object.From)]),");
        source.Line("];").Line("}");
        output.Write("Benchmarks.TableObjects.cs", source.ToString());
    }

    static string Type(TableColumn column) => column.Type switch
    {
        "MLString" => "int",
        "string" => "string?",
        "Int32Array" or "MLStringArray" => "int[]?",
        "Int64Array" => "long[]?",
        "NumberArray" => "float[]?",
        "StringArray" => "string[]?",
        "Vector2Array" => "VeltEngine.Vector2[]?",
        "Vector3Array" => "VeltEngine.Vector3[]?",
        "Int32Table" or "MLStringTable" => "int[][]?",
        "NumberTable" => "float[][]?",
        "StringTable" => "string[][]?",
        "StringTripleArray" => "string[][][]?",
        "KVIntInt" => "Dictionary<int, int>?",
        _ => column.ValueType,
    };

    static string Value(TableColumn column)
    {
        var value = "row." + Source.Name(column.Name);
        return column.Type switch
        {
            "MLString" => $"{column.Offset}",
            "MLStringArray" => $"new int[{value}.Length]",
            "MLStringTable" => $"TableObjects.Rows({value}, r => new int[r.Length])",
            "Int32Array" or "Int64Array" or "NumberArray" or "StringArray" or "Vector2Array" or "Vector3Array" => $"[.. {value}]",
            "Int32Table" or "NumberTable" or "StringTable" => $"TableObjects.Rows({value}, r => r.ToArray())",
            "StringTripleArray" => $"[.. {value}.Select(t => TableObjects.Rows(t, r => r.ToArray()))]",
            "KVIntInt" => $"{value}.ToDictionary(p => p.Key, p => p.Value)",
            _ => value,
        };
    }
}
