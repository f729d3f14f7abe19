using System.Buffers;

namespace Halvor.Table;

/// <summary>Base of the keyed tables: the rows of one file and of what seasons add to it.</summary>
/// <param name="indexed">whether the rows are an <see cref="IIndexedRow"/></param>
public abstract class ITable(bool indexed) : ReadWriter, IDisposable
{
    /// <summary>The scene whose own tables are loaded, and its parent or 0: what a missing key is reported with.</summary>
    public static int CurrentSceneId, ParentSceneId;

    readonly List<ZLoader> loaders = [];

    protected Dictionary<long, TableRow> Rows { get; } = [];

    public override string Suffix => ".ctb";

    public override void Clear()
    {
        foreach (var row in Rows.Values)
            Release(row);
        Rows.Clear();
        foreach (var loader in loaders)
        {
            TableProxyManager.FreeLoader(loader);
            loader.Dispose();
        }
        loaders.Clear();
    }

    protected void Add(long key, TableRow row)
    {
        Rows.Add(key, row);
        if (indexed)
            ((IIndexedRow)row).AddToIndex();
    }

    protected void Release(TableRow row)
    {
        if (indexed)
            ((IIndexedRow)row).RemoveFromIndex();
        row.Release();
    }

    public override bool Load(IMemoryOwner<byte> memoryOwner, bool clearData)
    {
        if (clearData)
            Clear();
        var loader = new ZLoader();
        loader.Load(memoryOwner);
        TableProxyManager.AllocLoader(loader);
        loaders.Add(loader);
        Rows.EnsureCapacity(Rows.Count + loader.Count);
        loader.ForEachKey(IteratorData);
        return true;
    }

    /// <summary>Makes the row of a key that is being loaded.</summary>
    public abstract void IteratorData(long key, ZLoader loader);

    public ITableRow? GetTableRow(long key) => Rows.GetValueOrDefault(key);

    /// <summary>Puts all rows into the script's table.</summary>
    public void GetTableDatas(ILuaTable table)
    {
        foreach (var (key, row) in Rows)
            table.RawSet(key, row);
    }

    public void Dispose() => Clear();
}
