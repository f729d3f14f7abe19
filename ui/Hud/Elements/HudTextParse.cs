namespace Orvex.Hud;

/// <summary>
/// Texts as players, tables and scripts write them. "\n" begins a new line; whatever looks like markup is shown as it stands,
/// since it may come from a player.
/// </summary>
static class HudTextParse
{
    const int Longest = 400;
    const string Cut = "......";

    static readonly char[] letters = new char[Longest + Cut.Length];

    /// <summary>Holds until the next call.</summary>
    /// <param name="most">letters, 0 for as many as there is room for</param>
    public static ReadOnlySpan<char> Parse(string? text, int most = 0)
    {
        most = most is > 0 and < Longest ? most : Longest;
        var count = 0;
        for (var i = 0; i < text?.Length; i++)
        {
            var letter = text[i];
            if (letter == '\\' && i + 1 < text.Length && text[i + 1] is 'n' or '\\')
                letter = text[++i] == 'n' ? '\n' : '\\';
            // The font draws neither these nor what takes two of them.
            if (letter != '\n' && (char.IsControl(letter) || char.IsSurrogate(letter)))
                continue;
            if (count == most)
            {
                Cut.CopyTo(letters.AsSpan(count));
                return letters.AsSpan(0, count + Cut.Length);
            }
            letters[count++] = letter;
        }
        return letters.AsSpan(0, count);
    }
}
