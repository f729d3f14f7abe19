/*
 * Keeps table rows as serialized arrays, one packer per element type, to be unpacked again as
 * plain objects. Pack must run before Unpack, which reads the bytes that the last Pack left.
 */
using Halvor.Table;
using MemoryPack;

namespace Benchmarks;

/// <summary>The rows of all tables as plain objects.</summary>
static partial class TableObjects
{
    public abstract class Packer
    {
        public abstract void Pack();
        public abstract object Unpack();
    }

    /// <summary>
    /// Asks for its rows anew on each Pack, so the bytes follow the tables' state at that moment.
    /// </summary>
    public sealed class Packer<T>(Func<T[]> rows) : Packer
    {
        byte[] bytes = [];

        public override void Pack() => bytes = MemoryPackSerializer.Serialize(rows());

        public override object Unpack() => MemoryPackSerializer.Deserialize<T[]>(bytes)!;
    }

    /// <summary>Serializes the rows that the tables hold now.</summary>
    public static void Pack()
    {
        foreach (var packer in packers)
            packer.Pack();
    }

    public static object[] Unpack() => Array.ConvertAll(packers, p => p.Unpack());

    /// <summary>
    /// Turns a table of two levels into jagged arrays, outer order kept.
    /// </summary>
    public static T[][] Rows<TRow, TElement, T>(TwoDArray<TRow, TElement> table, Func<TRow, T[]> row) where TRow : TableArray<TElement>
    {
        var rows = new T[table.Length][];
        for (var i = 0; i < rows.Length; i++)
            rows[i] = row(table[i]);
        return rows;
    }
}
