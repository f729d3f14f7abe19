using Halvor.Table;

namespace Halvor;

/// <summary>What scripts call to read rows. A column becomes a script value when a script first asks for it.</summary>
public static partial class CSTableBridge
{
    const string RowField = "__rowptr";

    static ITableScripts Scripts => TableEnvironment.Scripts ?? throw new InvalidOperationException("No scripts are running.");

    /// <summary>Writes one column of the row behind a script's row table into that table.</summary>
    public static void FillRow(ILuaTable tbl, int keyOrder)
    {
        if (tbl.Get<ITableRow>(RowField) is not { } row)
            throw new ArgumentException($"The table has no row under {RowField}.");
        row.FillLuaTable(keyOrder, tbl);
    }

    public static ITableRow? GetRowInt(ITable table, int key) => table.GetTableRow(key);

    public static ITableRow? GetRowLong(ITable table, long key) => table.GetTableRow(key);

    public static ILuaTable GetDatas(ITable ptr)
    {
        var rows = Scripts.CreateTable();
        ptr.GetTableDatas(rows);
        return rows;
    }

    /// <summary>Announces a table with its columns in order.</summary>
    public static void Register(ITable table, string manager, ReadOnlySpan<string> columns)
    {
        using var fields = Scripts.CreateTable();
        for (var i = 0; i < columns.Length; i++)
            fields.Set(columns[i], i);
        Scripts.RegManager(table, manager, fields);
    }
}
