/*
 * Compares the game's tables with plain objects of the same content, by time to load, by memory
 * and by reading a field. The static constructor prepares the source and the packed objects once,
 * before the first benchmark. After that the tables are shared static state: each benchmark loads
 * them itself and clears them at its end, so that the next begins with none.
 */
using Halvor;
using Halvor.Table;
using Orvex;

namespace Benchmarks;

static class DataTables
{
    const int Rows = 200_000;

    static readonly RandomTables files = new(Rows);

    static DataTables()
    {
        // The order is fixed: loading needs the source, and packing needs the loaded tables.
        TableEnvironment.Source = files;
        Load();
        TableObjects.Pack();
        Clear();
    }

    /// <summary>
    /// Callers use the tables as soon as this returns, so the load has to be complete by then.
    /// </summary>
    static void Load() => TableInitUtility.Instance.InitAsync();

    static void Clear()
    {
        foreach (var table in ZAllTable.Tables.Values)
            table.Clear();
    }

    [Measure("data/tables-load")]
    public static Result LoadAll()
    {
        // Every table has code of its own, which the common warm-up does not run often enough to be compiled well.
        for (var i = 0; i < 100; i++)
            Load();
        // Held outside the action, so the unpacked objects are a result that is kept and not
        // thrown away unread.
        object? objects = null;
        var result = Result.Compare(Load, () => objects = TableObjects.Unpack(), Rows);
        GC.KeepAlive(objects);
        Clear();
        return result;
    }

    [Measure("data/tables-memory")]
    public static Result Memory()
    {
        var before = GC.GetTotalMemory(true);
        Load();
        // Our side is the growth of the heap plus the size of the files: a growth of 2 MB with
        // files of 10 MB counts as 12 MB.
        var ours = GC.GetTotalMemory(true) - before + files.Size;
        Clear();

        before = GC.GetTotalMemory(true);
        var objects = TableObjects.Unpack();
        var peer = GC.GetTotalMemory(true) - before;
        // Without this the objects could be collected during the measurement above, and the peer
        // would seem to need almost nothing.
        GC.KeepAlive(objects);
        return new(ours, peer, (double)ours / Rows);
    }

    [Measure("data/row-read-int")]
    public static Result ReadInt()
    {
        Load();
        // So few that both sides stay in the nearest cache: the reads are compared, not the sizes.
        var rows = SceneTableBase.Rows.Values.Select(r => r).Take(100).ToArray();
        // Made from the very rows that our side reads, so both sums must come out equal.
        var objects = Array.ConvertAll(rows, SceneTableObject.From);
        const int passes = 20_000;
        long ourSum = 0, peerSum = 0;
        var result = Result.Compare(() =>
        {
            // Summing in a local keeps the loop from writing to a captured variable at every read.
            long sum = 0;
            for (var pass = 0; pass < passes; pass++)
                foreach (var row in rows)
                    sum += row.ParentId;
            ourSum = sum;
        }, () =>
        {
            long sum = 0;
            for (var pass = 0; pass < passes; pass++)
                foreach (var row in objects)
                    sum += row.ParentId;
            peerSum = sum;
        }, passes * rows.Length);
        Clear();
        return ourSum == peerSum ? result : throw new InvalidOperationException("both sides must read the same");
    }
}
