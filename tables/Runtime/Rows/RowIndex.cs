using System.Diagnostics.CodeAnalysis;

namespace Halvor.Table;

/// <summary>Finds rows by other columns than the key. Of rows with the same value the first one counts.</summary>
public sealed class RowIndex<TKey, TRow> where TKey : notnull where TRow : TableRow
{
    readonly Dictionary<TKey, TRow> rows = [];

    public int Count => rows.Count;

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TRow row) => rows.TryGetValue(key, out row);

    public void Add(TKey key, TRow row) => rows.TryAdd(key, row);

    public void Remove(TKey key, TRow row)
    {
        if (rows.TryGetValue(key, out var present) && present == row)
            rows.Remove(key);
    }
}
