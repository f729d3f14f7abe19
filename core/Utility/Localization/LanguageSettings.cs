using System.Globalization;
using DAraz;

namespace Orvex.Utility.Localization;

/// <summary>The languages of this build, by index. What the file does not name is null.</summary>
sealed class LanguageSettings
{
    /// <summary>Names of the text files, which are also the keys of the languages' own names.</summary>
    public string[]? Types { get; private set; }

    public string[]? Names { get; private set; }

    /// <summary>Indexes that the player may choose.</summary>
    public int[]? Offered { get; private set; }

    public int[]? OfferedAudio { get; private set; }

    public static LanguageSettings Parse(string text)
    {
        var settings = new LanguageSettings();
        foreach (var line in text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
            if (!line.StartsWith("//", StringComparison.Ordinal) && !string.IsNullOrWhiteSpace(line) && !settings.TryRead(line.Split(':')))
                ZDebug.LogError("language settings: cannot read {0}", line);
        return settings;
    }

    bool TryRead(string[] line)
    {
        if (line is not [var name, var value, ..])
            return false;
        if (name.StartsWith("audio_language", StringComparison.Ordinal))
            return (OfferedAudio = ParseOffered(value)) != null;
        if (name.StartsWith("text_language", StringComparison.Ordinal))
            return (Offered = ParseOffered(value)) != null;
        if (name.StartsWith("name_language", StringComparison.Ordinal))
            Names = value.Split(',');
        else if (name.StartsWith("type_language", StringComparison.Ordinal))
            Types = value.Split(',');
        return true;
    }

    /// <summary>Items such as "2=1"; one with 0 behind it is not offered.</summary>
    static int[]? ParseOffered(string list)
    {
        var offered = new List<int>();
        foreach (var item in list.Split('|'))
        {
            if (item.Split('=') is not [var index, var flag, ..])
                return null;
            if (flag.Trim(' ') != "0")
                offered.Add(int.TryParse(index, CultureInfo.InvariantCulture, out var number) ? number : 0);
        }
        return [.. offered];
    }
}
