namespace Halvor.Table;

/// <summary>Localized texts by int key; each is kept once read, until the language changes and the record drops the map.</summary>
public sealed class KVIntMLString : StoredMap<string>
{
    public static readonly KVIntMLString Empty = new();

    string?[] texts = [];

    protected override string Missing => "";

    protected override string Read(int offset) => texts[offset / Size] ??= Proxy.ReadMLString(offset);

    public override void Initialize(ReadProxy proxy, int len, ReadOnlySpan<byte> span)
    {
        base.Initialize(proxy, len, span);
        texts = new string?[len];
    }
}
