/*
 * Decodes 64-bit integers from consecutive eight-byte slots, anew on each access.
 */
namespace Halvor.Table;

public sealed class Int64Array : StoredArray<long>
{
    public static readonly Int64Array Empty = new();

    protected override long GetValue(int x) => Proxy.ReadInt64(8 * x);
}
