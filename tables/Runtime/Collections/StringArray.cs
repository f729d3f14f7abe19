/*
 * Reads strings through four-byte slots; an index outside the array gives an empty string.
 */
namespace Halvor.Table;

public sealed class StringArray : StoredArray<string>
{
    public static readonly StringArray Empty = new();

    protected override string Missing => "";
    protected override string GetValue(int x) => Proxy.ReadString(4 * x);
}
