/*
 * Turns column values into script tables and stores them in a row's table under the given key. The
 * public overloads build a child, through ToTable for flat values, through FillSequence for nested
 * ones or in place for a map, then set it and dispose their handle to it. The private builders
 * return a table that the caller has to dispose. New tables come from Scripts, which throws when
 * no scripts are running.
 */
using Halvor.Table;

namespace Halvor;

// Vectors, arrays and maps become a new script table, an empty one when there is nothing in them.
partial class CSTableBridge
{
    public static void FillCompactStructure(ILuaTable tbl, string key, Vector2 v)
    {
        using var child = ToTable(v);
        tbl.Set(key, child);
    }

    public static void FillCompactStructure(ILuaTable tbl, string key, Vector3 v)
    {
        using var child = ToTable(v);
        tbl.Set(key, child);
    }

    public static void FillCompactStructure<T>(ILuaTable tbl, string key, TableArray<T> v)
    {
        using var child = ToTable(v);
        tbl.Set(key, child);
    }

    public static void FillCompactStructure(ILuaTable tbl, string key, Vector2Array v) => FillSequence(tbl, key, v.Length, i => ToTable(v[i]));

    public static void FillCompactStructure(ILuaTable tbl, string key, Vector3Array v) => FillSequence(tbl, key, v.Length, i => ToTable(v[i]));

    public static void FillCompactStructure<TRow, T>(ILuaTable tbl, string key, TwoDArray<TRow, T> v) where TRow : TableArray<T> =>
        FillSequence(tbl, key, v.Length, i => ToTable(v[i]));

    /// <summary>
    /// Nests two sequences: the element v[0][1] lands at [1][2] of the child and is a table itself.
    /// </summary>
    public static void FillCompactStructure(ILuaTable tbl, string key, StringTripleArray v) =>
        FillSequence(tbl, key, v.Length, i => ToSequence(v[i].Length, j => ToTable(v[i][j])));

    public static void FillCompactStructure(ILuaTable tbl, string key, KVIntInt v)
    {
        using var child = Scripts.CreateTable();
        // Map keys go in as they are, without the shift by one that sequences get.
        foreach (var (name, value) in v)
            child.Set(name, value);
        tbl.Set(key, child);
    }

    static void FillSequence(ILuaTable tbl, string key, int length, Func<int, ILuaTable> element)
    {
        using var child = ToSequence(length, element);
        tbl.Set(key, child);
    }

    static ILuaTable ToSequence(int length, Func<int, ILuaTable> element)
    {
        var table = Scripts.CreateTable();
        for (var i = 0; i < length; i++)
        {
            // The handle is needed only until the parent holds the child, so each round disposes
            // its own.
            using var child = element(i);
            // Script sequences start at 1, so element 0 goes to index 1.
            table.RawSet(i + 1, child);
        }
        return table;
    }

    static ILuaTable ToTable<T>(TableArray<T> v)
    {
        var table = Scripts.CreateTable();
        for (var i = 0; i < v.Length; i++)
            table.Set(i + 1, v[i]);
        return table;
    }

    static ILuaTable ToTable(Vector2 v)
    {
        var table = Scripts.CreateTable();
        table.Set("X", v.X);
        table.Set("Y", v.Y);
        return table;
    }

    static ILuaTable ToTable(Vector3 v)
    {
        var table = Scripts.CreateTable();
        table.Set("X", v.X);
        table.Set("Y", v.Y);
        table.Set("Z", v.Z);
        return table;
    }
}
