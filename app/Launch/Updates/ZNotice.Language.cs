/*
 * Picks the section of the player's language out of the SDKLanguage text and turns it into a
 * dictionary. LoadLanguageConfig maps the stored index to a section name, and ReadSection searches
 * the lines for it. Without the file or the section the dictionary is empty, so a caller needs a
 * fallback for each key.
 */
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.SDK;

partial class ZNotice
{
    /// <summary>Its texts in the player's language: sections of lines with a key, "=" and a text.</summary>
    public static Dictionary<string, string> LoadLanguageConfig()
    {
        var index = LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, GameContext.LanguagePrefsKey, GameContext.DefaultLanguageIdx);
        // Index 2 gives "ja"; 0, 4 and other unlisted numbers give "zh-Hans".
        return BuiltIn.Load<LoadedText>("SDKLanguage") is { } file ? ReadSection(file.Text, index switch { 1 => "en", 2 => "ja", 3 => "ko", _ => "zh-Hans" }) : [];
    }

    internal static Dictionary<string, string> ReadSection(string file, string language)
    {
        Dictionary<string, string>? found = null;
        foreach (var line in file.ReplaceLineEndings("\n").Split('\n'))
        {
            var content = line.Trim();
            if (content.StartsWith('#') || content.Length <= 2)
                continue;
            // Values may hold the mark of a comment.
            if (content.IndexOf('#') is var comment and > 0)
                content = content[..comment];
            // found stays null up to the wanted header, which skips the lines of earlier sections;
            // the next header ends the reading.
            if (content is ['[', .. var section, ']'])
            {
                if (found != null)
                    return found;
                if (section == language)
                    found = [];
            }
            else if (found != null && line.Split('=') is [var key, var value])
                found[key.Trim()] = value.Trim();
        }
        return found ?? [];
    }
}
