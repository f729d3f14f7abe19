namespace Halvor.Table;

public sealed class MLStringTable : TwoDArray<MLStringArray, string>
{
    public static readonly MLStringTable Empty = new();

    protected override MLStringArray GetValue(int x) => (uint)x < (uint)Length ? Proxy.ReadMLStringArray(4 * x) : MLStringArray.Empty;

    /// <summary>Forgets the rows read so far, whose texts are in the language of that time.</summary>
    internal void ResetRows()
    {
        for (var i = 0; i < Length; i++)
            Proxy.ResetObjectCache(4 * i);
    }
}
