/*
 * Looks up texts by key in a built-in table for the language that is stored on the device. GetText
 * reads that setting at each call with a key, and has Load parse a table only when the setting has
 * changed or no table is held yet.
 */
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace Halvor.Plugins;

/// <summary>The texts that are needed before the client's own are loaded: dialogs of the start, of updates and of permissions.</summary>
public static class Language
{
    const int NoLanguage = -999;

    static int lastInitLanguage_ = NoLanguage;
    static Dictionary<string, string>? texts;

    /// <summary>The key itself where it has no text.</summary>
    public static string GetText(string key) => GetText(key, key);

    public static string GetText(string? key, string fallback)
    {
        if (string.IsNullOrEmpty(key))
            return fallback;
        var language = LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, GameContext.LanguagePrefsKey, GameContext.DefaultLanguageIdx);
        if (texts == null || language != lastInitLanguage_)
        {
            // A failed load keeps the table of the previous language, which then serves until the
            // setting changes again; with no table at all, each later call tries anew.
            texts = Load(language) ?? texts;
            lastInitLanguage_ = language;
        }
        return texts?.GetValueOrDefault(key) ?? fallback;
    }

    static Dictionary<string, string>? Load(int language)
    {
        // Numbers other than 1 to 3, such as 0 or 7, give zh-Hans.
        var name = language switch { 1 => "en", 2 => "ja", 3 => "zh-Hant", _ => "zh-Hans" };
        if (BuiltIn.Load<LoadedText>(name) is not { } table)
            return null;
        using var reader = new BinaryReader(new MemoryStream(table.Bytes));
        // The table starts with the number of pairs, then holds key and text in turn; of duplicate
        // keys the first wins.
        var count = reader.ReadInt32();
        var loaded = new Dictionary<string, string>();
        for (var i = 0; i < count; i++)
            loaded.TryAdd(reader.ReadString(), reader.ReadString());
        return loaded;
    }
}
