/*
 * Gathers rows and pooled values in memory and joins them into one byte array. The Add methods
 * store a value in the pool of its kind and return the reference that the caller puts in its row
 * or record, so they have to run before ToTable or ToRecord. Both of these let Write lay out the
 * file: eight zero bytes, their own head, then each used pool with kind, length and data.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Halvor.Table.Compiler;

/// <summary>Puts a table or record file together: values go to the pools and give references, rows hold these.</summary>
public sealed class TableFileWriter
{
    /// <summary>
    /// Kinds count from 1, so kind 1 is at index 0 and Add subtracts one.
    /// </summary>
    readonly PoolWriter[] pools = [.. Enumerable.Range(1, PoolKinds.Count).Select(i => new PoolWriter((PoolKind)i))];
    readonly List<long> keys = [];
    readonly MemoryStream rows = new();

    public int Add<T>(PoolKind pool, ReadOnlySpan<T> elements) where T : unmanaged => pools[(int)pool - 1].Add(MemoryMarshal.AsBytes(elements));

    public int Add(string text) => Add<byte>(PoolKind.StringPool, Encoding.UTF8.GetBytes(text));

    public void AddRow(long key, ReadOnlySpan<byte> row)
    {
        keys.Add(key);
        rows.Write(row);
    }

    public byte[] ToTable()
    {
        var used = UsedPools();
        return Write(writer =>
        {
            writer.Write(keys.Count);
            writer.Write(used.Length);
            writer.Write((int)rows.Length);
            foreach (var key in keys)
                writer.Write(key);
            writer.Write(rows.GetBuffer().AsSpan(0, (int)rows.Length));
        }, used);
    }

    public byte[] ToRecord(ReadOnlySpan<byte> record)
    {
        var used = UsedPools();
        // A lambda cannot capture a span, so the record is copied first.
        var bytes = record.ToArray();
        return Write(writer =>
        {
            writer.Write(used.Length);
            writer.Write(bytes.Length);
            writer.Write(bytes);
        }, used);
    }

    /// <summary>
    /// Head and pool section take the same array, so the count written agrees with the pools that
    /// follow.
    /// </summary>
    PoolWriter[] UsedPools() => [.. pools.Where(p => p.Data.Length > 0)];

    static byte[] Write(Action<BinaryWriter> head, PoolWriter[] pools)
    {
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(0L);
        head(writer);
        foreach (var pool in pools)
        {
            writer.Write((int)pool.Kind);
            writer.Write(pool.Data.Length);
            writer.Write(pool.Data);
        }
        return file.ToArray();
    }
}
