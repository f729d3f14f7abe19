using System.Text.RegularExpressions;
using Halvor;

namespace Orvex.ZUi;

/// <summary>Puts the values of colours in the place of their names in the table of colours.</summary>
public static partial class RichTextParse
{
    /// <summary>Colours that the table doesn't know stay as they are written.</summary>
    public static string? ParseColorText(string? inputText) =>
        string.IsNullOrEmpty(inputText) ? null : Coloured().Replace(inputText, static match => $"<color={getColorValueByColorTag(match.Groups[1].Value)}>{match.Groups[2]}</color>");

    internal static string getColorValueByColorTag(string tag) => ColorTagTableBase.KeyColorTag.TryGetValue(tag, out var row) ? row.Color : tag;

    [GeneratedRegex(@"<color=([^>\n\s]+)>(.*?)</color>")]
    private static partial Regex Coloured();
}
