namespace VeltEngine.Sdft;

/// <summary>What the text says: a string, or a copy of characters for what changes too often to make strings of.</summary>
public partial class SdfText : IStoredCallbacks
{
    [SerializeField] string text_ = "";
    char[] copied = [];
    int? copiedLength;

    public virtual string text
    {
        get
        {
            if (copiedLength is { } length)
                (text_, copiedLength) = (new string(copied, 0, length), null);
            return text_;
        }
        set
        {
            if (Content.SequenceEqual(value))
                return;
            (text_, copiedLength) = (value ?? "", null);
            Changed();
        }
    }

    public void SetText(ReadOnlySpan<char> s)
    {
        if (Content.SequenceEqual(s))
            return;
        if (copied.Length < s.Length)
            copied = new char[Math.Max(s.Length, copied.Length * 2)];
        s.CopyTo(copied);
        copiedLength = s.Length;
        Changed();
    }

    ReadOnlySpan<char> Content => copiedLength is { } length ? copied.AsSpan(0, length) : text_;

    void IStoredCallbacks.BeforeStore() => _ = text;
    void IStoredCallbacks.AfterLoad() { }
}
