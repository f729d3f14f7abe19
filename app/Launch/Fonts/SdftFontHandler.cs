/*
 * Builds the fallback list of the common font from fonts installed on the system. A table gives
 * the candidates for each platform and writing system; FirstInstalled picks one of them, and
 * GenerateDynamicOSFontAssetList gathers the picks. SetFallbackFontAsset loads the common font,
 * attaches the list and keeps the font in a static field until ReleaseFontAsset unloads it.
 */
using VeltEngine;
using VeltEngine.Sdft;

namespace Orvex.Launch;

/// <summary>Lets the common font show all writing systems before the game's own fonts are loaded, through fonts that the system has.</summary>
public static partial class SdftFontHandler
{
    /// <summary>
    /// LaunchScene prepares this same address in the background, so both have to use this one
    /// constant.
    /// </summary>
    internal const string FontAddress = "Fonts & Materials/common SDF";
    const int PointSize = 36;
    const float BoldStrength = 0.1f;

    /// <summary>
    /// The inner dictionaries are sorted by the value of LanguageFont, so that value, not the order
    /// of the lines here, sets the order of the fallbacks. A platform may leave a writing system
    /// out, as SymbolExtra shows.
    /// </summary>
    static readonly Dictionary<PlatformKind, SortedDictionary<LanguageFont, FontAssetArgs[]>> fontsNameDict = new()
    {
        [PlatformKind.WindowsPlayer] = new()
        {
            [LanguageFont.Latin] = Families("Segoe UI"),
            [LanguageFont.SimplifiedChinese] = Families("Microsoft YaHei"),
            [LanguageFont.TraditionalChinese] = Families("Microsoft JhengHei"),
            [LanguageFont.Japanese] = Families("Yu Gothic UI"),
            [LanguageFont.Korean] = Families("Malgun Gothic"),
            [LanguageFont.Thai] = Families("Leelawadee UI"),
            [LanguageFont.Symbol] = Families("Segoe UI Symbol"),
        },
        [PlatformKind.Android] = new()
        {
            [LanguageFont.Latin] = Families("Roboto"),
            [LanguageFont.SimplifiedChinese] = Families("Noto Sans CJK SC", "Noto Sans SC"),
            [LanguageFont.TraditionalChinese] = Families("Noto Sans CJK TC", "Noto Sans TC"),
            [LanguageFont.Japanese] = Families("Noto Sans CJK JP", "Noto Sans JP"),
            [LanguageFont.Korean] = Families("Noto Sans CJK KR", "Noto Sans KR"),
            [LanguageFont.Thai] = Families("Noto Sans Thai"),
            [LanguageFont.Symbol] = Families("Noto Sans Symbols"),
            [LanguageFont.SymbolExtra] = Families("Noto Sans Symbols 2"),
        },
        [PlatformKind.IPhone] = new()
        {
            [LanguageFont.Latin] = Families("Helvetica"),
            [LanguageFont.SimplifiedChinese] = Families("PingFang SC", "ST Heiti"),
            [LanguageFont.TraditionalChinese] = Families("PingFang TC", "LiHei Pro"),
            [LanguageFont.Japanese] = Families("Hiragino Sans"),
            [LanguageFont.Korean] = Families("Apple SD Gothic Neo"),
            [LanguageFont.Thai] = Families("Thonburi"),
            [LanguageFont.Symbol] = Families("Apple Symbols"),
        },
    };

    /// <summary>
    /// The common font while this class holds it; null before the first load and after a release.
    /// </summary>
    static FontAsset? fontAsset;

    /// <summary>Candidates of a writing system, the preferred one first.</summary>
    readonly record struct FontAssetArgs(string FamilyName, string StyleName, int PointSize);

    /// <summary>At most one font for each writing system, in their order.</summary>
    public static List<FontAsset> GenerateDynamicOSFontAssetList() => GenerateDynamicOSFontAssetList(Application.Platform);

    /// <summary>
    /// Takes the platform as an argument, so the list can be built from another platform's table
    /// than that of the running one. The fonts themselves still come from the system it runs on.
    /// </summary>
    internal static List<FontAsset> GenerateDynamicOSFontAssetList(PlatformKind platform)
    {
        var fonts = new List<FontAsset>();
        // Editors have the fonts of the platform they run on.
        var owner = platform switch { PlatformKind.WindowsEditor => PlatformKind.WindowsPlayer, PlatformKind.MacEditor => PlatformKind.IPhone, _ => platform };
        // A platform without a table is logged and gets an empty list, so the common font then has
        // no fallbacks but still loads.
        if (!fontsNameDict.TryGetValue(owner, out var systems))
        {
            EngineConsole.LogError($"[SdftFontHandler] Unknown Platform:{platform}");
            return fonts;
        }
        // A writing system with no installed candidate is left out, so a place in the result does
        // not tell which system it belongs to. If Android lacks "Noto Sans CJK SC" but has "Noto
        // Sans SC", the second is taken.
        foreach (var candidates in systems.Values)
            if (FirstInstalled(candidates) is { } font)
                fonts.Add(font);
        return fonts;
    }

    /// <summary>Loads the common font anew and gives it the fallbacks.</summary>
    public static void SetFallbackFontAsset()
    {
        // The old font goes first; once the field is overwritten, nothing here could unload it. If
        // the load then fails, the exception leaves the field null.
        ReleaseFontAsset();
        fontAsset = BuiltIn.Load<FontAsset>(FontAddress) ?? throw new FileNotFoundException($"The common font {FontAddress} is missing.");
        // Replaces the fallbacks that the asset brought along; it does not add to them.
        fontAsset.Fallbacks = [.. GenerateDynamicOSFontAssetList()];
    }

    public static void ReleaseFontAsset()
    {
        // Does nothing when no font is held, so it can be called before the first load and more
        // than once.
        if (fontAsset)
            Assets.Unload(fontAsset!);
        fontAsset = null;
    }

    static FontAsset? FirstInstalled(FontAssetArgs[] candidates)
    {
        foreach (var (family, style, size) in candidates)
        {
            // Null means that the system does not have the family, and the next candidate is
            // tried.
            if (FontAsset.CreateFromSystem(family, style, size) is { } font)
            {
                font.BoldStrength = BoldStrength;
                return font;
            }
            // Logged for each candidate that is missed, even if a later one is found, so this
            // error alone does not mean that a writing system has no font.
            EngineConsole.LogError($"{family} is not found");
        }
        return null;
    }

    /// <summary>
    /// Makes one candidate of each name with the same style and size. ConvertAll keeps the order,
    /// so the first name stays the preferred one.
    /// </summary>
    static FontAssetArgs[] Families(params string[] names) => Array.ConvertAll(names, name => new FontAssetArgs(name, "", PointSize));
}
