/*
 * Looks up the dialogs' texts and the error messages in two JSON files with one section for each
 * language. SetLanguage stores the language code and loads both sections, which all lookups then
 * share. FollowGame calls it with the game's language, and GetLangStr calls it with the stored one
 * if nothing is loaded yet. GetCodeStr does not load by itself, so one of these has to come before
 * it.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using COM.Corvane.SDK;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace COM.Corvane.PC;

/// <summary>Texts of the dialogs by key, and those of errors by code.</summary>
static class CorvaneLangueUtil
{
    const string LanguageKey = "language_key", Fallback = "en";

    static JsonObject? langDic, codeDic;

    /// <summary>The dialogs speak as the game does.</summary>
    public static void FollowGame()
    {
        var index = LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, GameContext.LanguagePrefsKey, GameContext.DefaultLanguageIdx);
        // Index 0, 2 and 3 have their own language; 1 and any other number give English.
        var language = index switch { 0 => CorvaneLanguageType.CN, 2 => CorvaneLanguageType.JP, 3 => CorvaneLanguageType.TW, _ => CorvaneLanguageType.EN };
        // The stored language may already match at the start of a run while no texts are loaded,
        // hence the test for null.
        if (langDic == null || language != CurrentType())
            SetLanguage(language);
    }

    public static void SetLanguage(CorvaneLanguageType type)
    {
        var code = StringFromType(type);
        // Saved before loading, so the choice holds even if a file cannot be loaded. In that case
        // the dictionaries keep what they had.
        CorvaneStringUtil.SaveString(LanguageKey, code);
        if (BuiltIn.Load<LoadedText>("corvane_language") is not { } texts || BuiltIn.Load<LoadedText>("corvane_code") is not { } codes)
        {
            CorvaneDeviceUtil.LogError("Corvane 语言文件 json 或 corvane_code.json不存在.");
            return;
        }
        (langDic, codeDic) = (Section(texts, code), Section(codes, code));
        if (langDic == null || codeDic == null)
            CorvaneDeviceUtil.LogError("Corvane 语言文件json 或 corvane_code.json解析失败.");
    }

    /// <summary>
    /// English until a language has been stored.
    /// </summary>
    public static string CurrentStr() => CorvaneStringUtil.GetString(LanguageKey) is { Length: > 0 } code ? code : Fallback;

    public static CorvaneLanguageType CurrentType() => TypeFromString(CurrentStr());

    /// <summary>Empty for a key without a text.</summary>
    public static string GetLangStr(string key)
    {
        // Loads on first use. If that fails the result is empty, and the next call tries again.
        if (langDic == null)
            SetLanguage(CurrentType());
        return langDic?[key]?.GetValue<string>() ?? "";
    }

    /// <summary>The other service by which somebody signs in; null for accounts of the publisher's own.</summary>
    public static string? NameOf(CorvaneLoginType service) => service switch
    {
        CorvaneLoginType.AppleAccount => "Apple",
        CorvaneLoginType.GoogleAccount => GetLangStr("google"),
        CorvaneLoginType.CRAccount => "Crunchyroll",
        CorvaneLoginType.SteamAccount => "Steam",
        CorvaneLoginType.EpicAccount => "Epic",
        _ => null,
    };

    /// <param name="defaultMsg">What the server says; its code is explained in the player's language where that is possible.</param>
    public static string GetCodeStr(string code, string defaultMsg)
    {
        // With a text for the code the server's message is dropped. Without one the message
        // follows the code, and an empty message gives the general text of UnknowCode. If no codes
        // are loaded, the error is logged and the server's message is used.
        if (codeDic == null)
            CorvaneDeviceUtil.LogError("Corvane codeDic 是空.");
        else if (codeDic[code] is { } known)
            return $"{code}: {known}";
        else if (CorvaneStringUtil.IsEmpty(defaultMsg))
            return UnknowCode(code);
        return $"{code}: {defaultMsg}";
    }

    /// <summary>
    /// The switch binds tighter than the plus, so it picks the text first and the code is put
    /// before it: 3111 in English gives 3111: Unknown Error.
    /// </summary>
    public static string UnknowCode(string code) => code + CurrentType() switch
    {
        CorvaneLanguageType.DE => ": Fehler unbekannter art",
        CorvaneLanguageType.FR => ": Erreur inconnue",
        CorvaneLanguageType.PT => ": Erro desconhecido",
        CorvaneLanguageType.ES => ": Error desconocido",
        CorvaneLanguageType.Ar => "خطأ غير معروف :",
        CorvaneLanguageType.JP => ": 不明誤差",
        CorvaneLanguageType.KR => ": 알수없는오류",
        _ => ": Unknown Error",
    };

    public static string StringFromType(CorvaneLanguageType type) => CorvaneSDKImpl.CodeOf(type);

    /// <summary>
    /// Tries each type's code in turn; a code that none has gives the enum's default value and no
    /// error.
    /// </summary>
    public static CorvaneLanguageType TypeFromString(string code) => Enum.GetValues<CorvaneLanguageType>().FirstOrDefault(type => StringFromType(type) == code);

    static JsonObject? Section(LoadedText file, string code)
    {
        try
        {
            var sections = PublisherJson.Parse(file.Text);
            // A language without a section of its own falls back to English. Null comes back if
            // that is absent too, if the section is not an object, or if the JSON cannot be read.
            return (sections[code] ?? sections[Fallback]) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
