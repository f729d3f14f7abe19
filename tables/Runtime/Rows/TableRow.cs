using System.Runtime.CompilerServices;

namespace Halvor.Table;

/// <summary>Base of all rows. A row holds only where it lies: its file and the offset in there. It reads each column from the file.</summary>
public abstract unsafe class TableRow : ITableRow
{
    /// <summary>The file, by the place of its slot: what every read needs first.</summary>
    uint slotAt;
    uint offset;

    protected ReadProxy Proxy => new(TableProxyManager.IndexOf(slotAt), (int)offset, TableProxyManager.SlotAt(slotAt).RowSize);

    /// <summary>Points the row to the bytes of its key.</summary>
    public void Unmarshal(ZLoader loader, long key) => (slotAt, offset) = (TableProxyManager.PlaceOf(loader.Index), (uint)loader.GetRowOffset(key));

    /// <summary>Detaches the row from its file. Whatever takes a row out of its table must call it: reads rely on the file being there.</summary>
    internal void Release() => (slotAt, offset) = (0, 0);

    /// <summary>The short way to a plain column.</summary>
    protected T Read<T>(int column) where T : unmanaged
    {
        ref readonly var slot = ref TableProxyManager.SlotAt(slotAt);
        return column + sizeof(T) <= slot.RowSize ? Unsafe.ReadUnaligned<T>(slot.Start + offset + column) : ReadCarefully<T>(column);
    }

    /// <summary>For rows without a file, and files that lack the column. Apart, so that getters stay small.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    T ReadCarefully<T>(int column) where T : unmanaged => Proxy.Read<T>(column);

    public abstract void FillLuaTable(int order, ILuaTable tbl);
}
