/*
 * Maps int keys to 32-bit integers stored right behind them.
 */
namespace Halvor.Table;

public sealed class KVIntInt : StoredMap<int>
{
    public static readonly KVIntInt Empty = new();

    protected override int Read(int offset) => Proxy.ReadInt32(offset);
}
