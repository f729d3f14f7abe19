/*
 * Maps int keys to float arrays; a position outside the map gives the empty array, not null.
 */
namespace Halvor.Table;

public sealed class KVIntNumberArray : StoredMap<NumberArray>
{
    public static readonly KVIntNumberArray Empty = new();

    protected override NumberArray Missing => NumberArray.Empty;
    protected override NumberArray Read(int offset) => Proxy.ReadNumberArray(offset);
}
