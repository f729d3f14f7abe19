/*
 * Gives string arrays as rows through four-byte slots; an index outside gives the shared empty
 * row.
 */
namespace Halvor.Table;

public sealed class StringTable : TwoDArray<StringArray, string>
{
    public static readonly StringTable Empty = new();

    protected override StringArray GetValue(int x) => (uint)x < (uint)Length ? Proxy.ReadStringArray(4 * x) : StringArray.Empty;
}
