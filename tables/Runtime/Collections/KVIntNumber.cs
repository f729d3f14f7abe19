/*
 * Maps int keys to single-precision floats stored right behind them.
 */
namespace Halvor.Table;

public sealed class KVIntNumber : StoredMap<float>
{
    public static readonly KVIntNumber Empty = new();

    protected override float Read(int offset) => Proxy.ReadSingle(offset);
}
