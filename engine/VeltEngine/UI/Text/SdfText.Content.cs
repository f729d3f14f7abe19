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

    /// <summary>How many characters a text shows.</summary>
    public static int CountCharacters(ReadOnlySpan<char> s, bool tags = true) => Read(s, tags).Count;

    /// <summary>The text up to a number of characters that show. Tags stay whole, and those that are open end with it.</summary>
    public static string Cut(string s, int characters, bool tags = true) =>
        Read(s, tags) is var shown && characters < shown.Count ? s[..shown[Math.Max(characters, 0)].Place] : s;

    static List<StyledCharacter> Read(ReadOnlySpan<char> s, bool tags)
    {
        markup.Read(s, 1, FontStyle.Normal, tags, tags);
        return markup.Characters;
    }

    /// <summary>What is laid out. Texts that show something else than they say have their own.</summary>
    protected virtual ReadOnlySpan<char> Shown => Content;

    ReadOnlySpan<char> Content => copiedLength is { } length ? copied.AsSpan(0, length) : text_;

    void IStoredCallbacks.BeforeStore() => _ = text;
    void IStoredCallbacks.AfterLoad() { }
}
