namespace Halvor.Table;

/// <summary>Localized texts; each is kept once read, until the language changes and the table drops the array.</summary>
public sealed class MLStringArray : StoredArray<string>
{
    public static readonly MLStringArray Empty = new();

    string?[] texts = [];

    protected override string Missing => "";

    protected override string GetValue(int x) => texts[x] ??= Proxy.ReadMLString(4 * x);

    public override void Initialize(ReadProxy proxy, int len, ReadOnlySpan<byte> span)
    {
        base.Initialize(proxy, len, span);
        texts = new string?[len];
    }
}
