/*
 * Maps int keys to strings; a position outside the map gives an empty string.
 */
namespace Halvor.Table;

public sealed class KVIntString : StoredMap<string>
{
    public static readonly KVIntString Empty = new();

    protected override string Missing => "";
    protected override string Read(int offset) => Proxy.ReadString(offset);
}
