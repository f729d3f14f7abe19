using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using DAraz;

namespace Halvor.Table;

/// <summary>A configuration table: its rows by key, in the order of the files.</summary>
public sealed partial class ZTable<Key, Value>(Func<Value>? creator = null) : ITable(typeof(Value).IsAssignableTo(typeof(IIndexedRow)))
    where Value : TableRow, ZTableRow<Key>, new()
{
    const string RowSuffix = "Base";

    /// <summary>Reads the files of the table from the folder <paramref name="path"/> and, with <paramref name="toLua"/>, shows it to the scripts.</summary>
    public void Initialize(string path = "", bool toLua = true, bool forceBin = false, bool clearData = true)
    {
        Init(typeof(Value).Name[..^RowSuffix.Length], path, clearData);
        if (toLua && TableEnvironment.Scripts != null)
            Value.RegisteLuaField(this);
    }

    public override void IteratorData(long key, ZLoader loader)
    {
        var row = creator != null ? creator() : new Value();
        row.Unmarshal(loader, key);
        Add(key, row);
    }

    /// <summary>The row of a key. A missing one is reported unless the caller only probes.</summary>
    public bool TryGetValue(Key key, [MaybeNullWhen(false)] out Value val, bool errorWhenNotFound = true) =>
        TryGetValueByLongKey(ZTableUtils.ConvertToLong(key), out val, errorWhenNotFound);

    public bool TryGetValueByLongKey(long key, [MaybeNullWhen(false)] out Value val, bool errorWhenNotFound = true)
    {
        if (Rows.TryGetValue(key, out var row))
        {
            val = Unsafe.As<Value>(row);
            return true;
        }
        if (errorWhenNotFound)
            ZDebug.LogError($"scene:{CurrentSceneId} parent:{ParentSceneId} table:{typeof(Value).Name} {key} cannot find key with Id:{key}");
        val = null;
        return false;
    }
}
