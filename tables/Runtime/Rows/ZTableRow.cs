namespace Halvor.Table;

/// <summary>What a table needs of its row type.</summary>
public interface ZTableRow<out TKey>
{
    TKey Key { get; }

    void Unmarshal(ZLoader loader, long key);

    /// <summary>Announces the table and the names of its columns to the scripts.</summary>
    static abstract void RegisteLuaField(ITable table);
}
