/*
 * Checks how table rows are handed to scripts, which get a row as a script table holding nothing
 * but a row pointer until a column is asked for. Row loads one table from JSON text and wraps its
 * row 1; Fill finds the column's number in the manager of that table, lets CSTableBridge.FillRow
 * write the value into the script table and reads it back. Row has to come first, because it hands
 * the scripts object to TableEnvironment before the table loads.
 */
using Halvor;
using Halvor.Table;
using LuaTable = Data.Tests.ScriptTables.LuaTable;

namespace Data.Tests;

/// <summary>
/// xunit does not run classes of one collection in parallel, so no other class of this collection
/// can swap the static TableEnvironment.Scripts during a test.
/// </summary>
[Collection(nameof(TableFiles))]
public class TableScriptTests
{
    readonly ScriptTables scripts = new();

    LuaTable Row<TRow>(string name, string text) where TRow : TableRow, ZTableRow<int>, new()
    {
        new TableFiles().Add(name, text);
        TableEnvironment.Scripts = scripts;
        var table = new ZTable<int, TRow>();
        table.Initialize();
        return new() { ["__rowptr"] = CSTableBridge.GetRowInt(table, 1) };
    }

    object? Fill(LuaTable row, string manager, string column)
    {
        CSTableBridge.FillRow(row, (int)scripts.Managers[manager].Columns[column]!);
        return row[column];
    }

    [Fact]
    public void A_column_becomes_a_script_value_when_asked_for()
    {
        var row = Row<InteractiveTableBase>("InteractiveTable", """
            [{ "Id": 1, "TagID": 9, "ToServer": true, "TriggerOffsets": [1, 2, 3], "Condition": [[1, 2], []], "ActionStage": [[["a"], ["b", "c"]]], "TriggerRange": [0.5] }]
            """);
        object? Value(string column) => Fill(row, "InteractiveTableMgr", column);

        Assert.Equal((9, true), (Value("TagID"), Value("ToServer")));
        Assert.Equal(new LuaTable { ["X"] = 1f, ["Y"] = 2f, ["Z"] = 3f }, Value("TriggerOffsets"));
        // Lists count from 1 in scripts, and the empty inner list keeps its place as an empty
        // table.
        Assert.Equal(new LuaTable { [1] = new LuaTable { [1] = 1, [2] = 2 }, [2] = new LuaTable() }, Value("Condition"));
        Assert.Equal(new LuaTable { [1] = new LuaTable { [1] = new LuaTable { [1] = "a" }, [2] = new LuaTable { [1] = "b", [2] = "c" } } }, Value("ActionStage"));
        Assert.Equal(new LuaTable { [1] = 0.5f }, Value("TriggerRange"));
        // The JSON has no SubInteraction, and the script still gets an empty table instead of
        // null.
        Assert.Equal(new LuaTable(), Value("SubInteraction"));
    }

    [Fact]
    public void Maps_and_lists_of_vectors_become_tables()
    {
        var row = Row<MallItemTableBase>("MallItemTable", """[{ "Id": 1, "Cost": { "3": 10, "-1": 7 } }]""");
        Assert.Equal(new LuaTable { [3] = 10, [-1] = 7 }, Fill(row, "MallItemTableMgr", "Cost"));

        row = Row<NpcTableBase>("NpcTable", """[{ "Id": 1, "AppearDisAppearCfg": [[1, 2], [3, 4]] }]""");
        Assert.Equal(new LuaTable { [1] = new LuaTable { ["X"] = 1f, ["Y"] = 2f }, [2] = new LuaTable { ["X"] = 3f, ["Y"] = 4f } }, Fill(row, "NpcTableMgr", "AppearDisAppearCfg"));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1000)]
    public void An_unknown_column_writes_nothing(int order)
    {
        var row = Row<AssessTableBase>("AssessTable", """[{ "Id": 1 }]""");
        CSTableBridge.FillRow(row, order);
        // The one entry left is __rowptr, so neither number added a key.
        Assert.Single(row);
    }

    [Fact]
    public void Scripts_get_all_rows_by_key()
    {
        Row<AssessTableBase>("AssessTable", """[{ "Id": 1 }, { "Id": 6 }]""");
        var table = scripts.Managers["AssessTableMgr"].Table;
        Assert.Equal(new LuaTable { [1L] = CSTableBridge.GetRowLong(table, 1), [6L] = CSTableBridge.GetRowInt(table, 6) }, CSTableBridge.GetDatas(table));
        Assert.Null(CSTableBridge.GetRowInt(table, 2));
        // Without __rowptr there is no row to read from, so the call throws instead of writing
        // nothing.
        Assert.Throws<ArgumentException>(() => CSTableBridge.FillRow(new LuaTable(), 0));
    }
}
