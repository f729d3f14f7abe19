/*
 * Turns UTF-8 bytes into strings and gives back the same instance for a short text that this
 * thread has seen before.
 */
using System.Text;

namespace Zproto;

/// <summary>Names of people come again and again: one that came before needs no new string.</summary>
static class RecentTexts
{
    const int Most = 1024, Longest = 64;

    /// <summary>
    /// One set per thread, so Get needs no lock.
    /// </summary>
    [ThreadStatic]
    static HashSet<string>? texts;

    public static string Get(ReadOnlySpan<byte> utf8)
    {
        if (utf8.Length > Longest)
            return Encoding.UTF8.GetString(utf8);
        // UTF-8 never yields more chars than it has bytes, so 64 chars are enough here.
        Span<char> buffer = stackalloc char[Longest];
        ReadOnlySpan<char> text = buffer[..Encoding.UTF8.GetChars(utf8, buffer)];
        var known = (texts ??= []).GetAlternateLookup<ReadOnlySpan<char>>();
        if (known.TryGetValue(text, out var same))
            return same;
        if (texts.Count == Most)
            texts.Clear();
        var added = text.ToString();
        texts.Add(added);
        return added;
    }
}
