using System.Buffers;
using System.Text;

namespace Orvex.Utility;

/// <summary>Makes ids from outside fit to be the name of one folder, on every platform the same.</summary>
static class FolderName
{
    const char Escape = '%';

    static readonly SearchValues<char> reserved = SearchValues.Create([Escape, .. "/\\:*?\"<>|", .. Enumerable.Range(0, 32).Select(c => (char)c)]);

    /// <summary>Null when nothing is left to name a folder by. Ordinary ids stay as they are.</summary>
    public static string? Of(string? id)
    {
        if (id is null or "" or "." or "..")
            return null;
        var name = new StringBuilder();
        for (var i = 0; i < id.Length; i++)
            if (reserved.Contains(id[i]) || i == id.Length - 1 && id[i] is '.' or ' ')
                name.Append(Escape).Append(((int)id[i]).ToString("X2"));
            else
                name.Append(id[i]);
        return name.ToString();
    }
}
