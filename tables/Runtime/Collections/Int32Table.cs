/*
 * Gives integer arrays as rows through four-byte slots; an index outside gives the shared empty
 * row.
 */
namespace Halvor.Table;

public sealed class Int32Table : TwoDArray<Int32Array, int>
{
    public static readonly Int32Table Empty = new();

    protected override Int32Array GetValue(int x) => (uint)x < (uint)Length ? Proxy.ReadInt32Array(4 * x) : Int32Array.Empty;
}
