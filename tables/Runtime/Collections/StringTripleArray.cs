/*
 * Adds a third level of nesting: each four-byte slot leads to a string table, and an index outside
 * gives the empty one.
 */
namespace Halvor.Table;

public sealed class StringTripleArray : StoredArray<StringTable>
{
    public static readonly StringTripleArray Empty = new();

    protected override StringTable Missing => StringTable.Empty;
    protected override StringTable GetValue(int x) => Proxy.ReadStringTable(4 * x);
}
