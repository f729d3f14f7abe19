/*
 * Decodes 32-bit integers from consecutive four-byte slots, anew on each access.
 */
namespace Halvor.Table;

public sealed class Int32Array : StoredArray<int>
{
    public static readonly Int32Array Empty = new();

    protected override int GetValue(int x) => Proxy.ReadInt32(4 * x);
}
