using System.Text;

namespace DAraz;

/// <summary>Texts that come again and again, such as names: one that is known on this thread needs no new string.</summary>
public static class SharedTexts
{
    const int Most = 1 << 16, Longest = 256;

    [ThreadStatic]
    static HashSet<string>? known;

    public static string Get(ReadOnlySpan<char> letters)
    {
        known ??= [];
        if (known.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(letters, out var text))
            return text;
        // Servers may send ever new ones.
        if (known.Count == Most)
            known.Clear();
        known.Add(text = letters.ToString());
        return text;
    }

    /// <summary>Long ones are always new.</summary>
    public static string Decode(ReadOnlySpan<byte> utf8)
    {
        if (utf8.Length > Longest)
            return Encoding.UTF8.GetString(utf8);
        Span<char> letters = stackalloc char[Longest];
        return Get(letters[..Encoding.UTF8.GetChars(utf8, letters)]);
    }
}
