namespace SchemaGen;

/// <summary>Row and record classes of the configuration tables, and the lists that register, load and reset them.</summary>
static class TableFamily
{
    public static void Rows(string schema, string[] arguments, OutputFolder output)
    {
        var tables = new TableSchema(name => File.OpenRead(Path.Combine(schema, "tables", name)));
        foreach (var table in tables.Tables)
            output.Write($"Halvor.{table.Row}.cs", Row(table));
        foreach (var record in tables.Records)
            output.Write($"Halvor.{record.Name}.cs", Record(record));
        output.Write("Orvex.TableInitUtility.Lists.cs", Lists(tables));
    }

    static string Row(TableDefinition table)
    {
        var key = table.Columns[0];
        var indexed = table.CompositeKey != null || table.TextIndex != null;
        var source = new Source()
            .Line("using System.Diagnostics.CodeAnalysis;")
            .Line("using Halvor.Table;")
            .Line().Line("namespace Halvor;").Line()
            .Line($"public sealed partial class {table.Row} : TableRow, ZTableRow<{key.ValueType}>{(indexed ? ", IIndexedRow" : "")}").Line("{")
            .Line($"public const bool SingleSeasonConfig = {(table.SingleSeasonConfig ? "true" : "false")};")
            .Line($"public const string ParentFolder = \"{table.ParentFolder}\";").Line()
            .Line($"public {key.ValueType} Key => {Read(key)};");
        foreach (var c in table.Columns)
            source.Line($"public {c.ValueType} {Source.Name(c.Name)} => {Read(c)};");

        source.Line()
            .Line($"public static ZTable<{key.ValueType}, {table.Row}>? GetTable(bool AutoLoad) => ZAllTable.GetTable{(key.Type == "int64" ? "Long" : "Int")}<{table.Row}>(AutoLoad);")
            .Line("/// <summary>The registered table.</summary>")
            .Line($"public static ZTable<{key.ValueType}, {table.Row}> Rows => GetTable(false) ?? throw ZAllTable.Unregistered<{table.Row}>();");
        if (table.CompositeKey is [var a, var b])
            Index(source, $"key{a}{b}_", "static readonly", "long", table.Row, $"ZTableUtils.CompositeKey({a}, {b})",
                $"public static bool TryGet{a}{b}(int {a}, int {b}, [MaybeNullWhen(false)] out {table.Row} value) => key{a}{b}_.TryGetValue(ZTableUtils.CompositeKey({a}, {b}), out value);");
        if (table.TextIndex is var (member, column))
            Index(source, member, "public static readonly", "string", table.Row, column);

        source.Line().Line("public override void FillLuaTable(int order, ILuaTable tbl)").Line("{").Line("switch (order)").Line("{");
        for (var i = 0; i < table.Columns.Length; i++)
        {
            var c = table.Columns[i];
            source.Line(c.IsScalar
                ? $"case {i}: tbl.Set(\"{c.LuaName}\", {Source.Name(c.Name)}); break;"
                : $"case {i}: CSTableBridge.FillCompactStructure(tbl, \"{c.LuaName}\", {Source.Name(c.Name)}); break;");
        }
        source.Line("}").Line("}").Line()
            .Line($"public static void RegisteLuaField(ITable table) => CSTableBridge.Register(table, \"{table.Manager}\", [{string.Join(", ", table.Columns.Select(c => $"\"{c.LuaName}\""))}]);");

        if (table.Localized)
        {
            source.Line().Line("public static void ResetTableMLStringCache()").Line("{")
                .Line("if (GetTable(false) is not { } table)").Line("    return;");
            if (table.Columns.Any(c => c.KeepsTexts))
            {
                source.Line("foreach (var row in table.Values)").Line("{");
                foreach (var c in table.Columns.Where(c => c.KeepsTexts))
                    source.Line($"row.Proxy.ResetObjectCache({c.Offset});");
                source.Line("}");
            }
            source.Line($"TableEnvironment.Scripts?.ClearCache(\"{table.Manager}\");").Line("}");
        }
        return source.Line("}").ToString();
    }

    static string Read(TableColumn column) => column.Type switch
    {
        "int32" or "int64" or "float" => $"Read<{column.ValueType}>({column.Offset})",
        "bool" => $"Read<byte>({column.Offset}) != 0",
        _ => $"Proxy.{column.Read}({column.Offset})",
    };

    static void Index(Source source, string member, string modifiers, string key, string row, string value, string? lookup = null)
    {
        source.Line().Line($"{modifiers} RowIndex<{key}, {row}> {member} = new();");
        if (lookup != null)
            source.Line(lookup);
        source.Line($"void IIndexedRow.AddToIndex() => {member}.Add({value}, this);")
            .Line($"void IIndexedRow.RemoveFromIndex() => {member}.Remove({value}, this);");
    }

    static string Record(RecordDefinition record)
    {
        var source = new Source().Line("using Halvor.Table;").Line().Line("namespace Halvor;").Line()
            .Line($"public sealed class {record.Name} : IGlobal").Line("{");
        foreach (var f in record.Fields)
            source.Line($"public {f.ValueType} {Source.Name(f.Name)} => Proxy.{f.Read}({f.Offset});");
        if (record.Fields.Any(f => f.KeepsTexts))
        {
            source.Line().Line("public override void ResetMLStringCache()").Line("{");
            foreach (var f in record.Fields.Where(f => f.KeepsTexts))
                source.Line($"Proxy.ResetObjectCache({f.Offset});");
            source.Line("}");
        }
        return source.Line("}").ToString();
    }

    static string Lists(TableSchema schema)
    {
        var source = new Source()
            .Line("using Halvor;").Line("using Halvor.Table;").Line("using VeltEngine.Container;").Line().Line("namespace Orvex;").Line()
            .Line("partial class TableInitUtility").Line("{")
            .Line("/// <summary>Makes all records and tables, still empty, and gives them to the container.</summary>")
            .Line("public static void RegisterTables(IContainerBuilder builder)").Line("{");
        foreach (var r in schema.Records)
            source.Line($"Register(builder, ZGlobalMgr<{r.Name}>.Instance);");
        foreach (var t in schema.Tables)
            source.Line($"Register(builder, ZAllTable.CreateTable<{t.Columns[0].ValueType}, {t.Row}>(static () => new {t.Row}()));");

        source.Line("}").Line().Line("static void LoadAll()").Line("{");
        foreach (var r in schema.Records)
            source.Line($"Load<{r.Name}>(InitGlobal<{r.Name}>);");
        foreach (var t in schema.Tables)
            source.Line($"Load<{t.Row}>(static () => ZAllTable.InitTable<{t.Columns[0].ValueType}, {t.Row}>(static () => new {t.Row}()));");

        source.Line("}").Line().Line("static void ResetAll()").Line("{");
        foreach (var r in schema.Records.Where(r => r.Fields.Any(f => f.KeepsTexts)))
            source.Line($"Reset<{r.Name}>(ZGlobalMgr<{r.Name}>.Instance.ResetMLStringCache);");
        foreach (var t in schema.Tables.Where(t => t.Localized))
            source.Line($"Reset<{t.Row}>({t.Row}.ResetTableMLStringCache);");
        source.Line("}");

        foreach (var t in schema.Tables)
            if (t.CompositeKey is [var a, var b])
                source.Line().Line($"public static {t.Row}? {t.Name}TryGet{a}{b}(int {a}, int {b}) => {t.Row}.TryGet{a}{b}({a}, {b}, out var row) ? row : null;");
        return source.Line("}").ToString();
    }
}
