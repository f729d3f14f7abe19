namespace Halvor.Table;

/// <summary>Base of all rows. A row holds nothing but the number of its view.</summary>
public abstract class TableRow : ITableRow
{
    internal int ProxyId;

    protected ref ReadProxy Proxy => ref TableProxyManager.GetReadProxy(this);

    /// <summary>Points the row to the bytes of its key.</summary>
    public void Unmarshal(ZLoader loader, long key) => Proxy = new(loader, loader.GetRowData(key));

    public abstract void FillLuaTable(int order, ILuaTable tbl);
}
