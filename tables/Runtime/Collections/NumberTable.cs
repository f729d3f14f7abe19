/*
 * Gives float arrays as rows through four-byte slots; an index outside gives the shared empty row.
 */
namespace Halvor.Table;

public sealed class NumberTable : TwoDArray<NumberArray, float>
{
    public static readonly NumberTable Empty = new();

    protected override NumberArray GetValue(int x) => (uint)x < (uint)Length ? Proxy.ReadNumberArray(4 * x) : NumberArray.Empty;
}
