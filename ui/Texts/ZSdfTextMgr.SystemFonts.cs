/*
 * Builds fonts from those installed on the system. GenerateDynamicOSFontAssetList picks the table
 * of the running platform, walks its writings and takes the first family of each that the system
 * can supply. The result holds at most one font for each writing and is empty, not null, when the
 * platform is unknown or nothing is found.
 */
using VeltEngine.Sdft;

namespace Orvex.ZUi;

// For characters that none of our fonts has.
partial class ZSdfTextMgr
{
    const int PointSize = 36;
    const float BoldStrength = 0.1f;

    /// <summary>Families by writing, the best first.</summary>
    static readonly SortedDictionary<LanguageFont, string[]> windows = new()
    {
        [LanguageFont.Latin] = ["Segoe UI"],
        [LanguageFont.SimplifiedChinese] = ["Microsoft YaHei"],
        [LanguageFont.TraditionalChinese] = ["Microsoft JhengHei"],
        [LanguageFont.Japanese] = ["Yu Gothic UI"],
        [LanguageFont.Korean] = ["Malgun Gothic"],
        [LanguageFont.Thai] = ["Leelawadee UI"],
        [LanguageFont.Symbol] = ["Segoe UI Symbol"],
    };

    static readonly SortedDictionary<LanguageFont, string[]> android = new()
    {
        [LanguageFont.Latin] = ["Roboto"],
        [LanguageFont.SimplifiedChinese] = ["Noto Sans CJK SC", "Noto Sans SC"],
        [LanguageFont.TraditionalChinese] = ["Noto Sans CJK TC", "Noto Sans TC"],
        [LanguageFont.Japanese] = ["Noto Sans CJK JP", "Noto Sans JP"],
        [LanguageFont.Korean] = ["Noto Sans CJK KR", "Noto Sans KR"],
        [LanguageFont.Thai] = ["Noto Sans Thai"],
        [LanguageFont.Symbol] = ["Noto Sans Symbols"],
        [LanguageFont.SymbolExtra] = ["Noto Sans Symbols 2"],
    };

    static readonly SortedDictionary<LanguageFont, string[]> phone = new()
    {
        [LanguageFont.Latin] = ["Helvetica"],
        [LanguageFont.SimplifiedChinese] = ["PingFang SC", "ST Heiti"],
        [LanguageFont.TraditionalChinese] = ["PingFang TC", "LiHei Pro"],
        [LanguageFont.Japanese] = ["Hiragino Sans"],
        [LanguageFont.Korean] = ["Apple SD Gothic Neo"],
        [LanguageFont.Thai] = ["Thonburi"],
        [LanguageFont.Symbol] = ["Apple Symbols"],
    };

    /// <summary>
    /// Must stay below the three tables: static fields are set in the order they are written, so
    /// above them it would hold nulls. Platforms that share a table share the same object.
    /// </summary>
    static readonly Dictionary<PlatformKind, SortedDictionary<LanguageFont, string[]>> fontsNameDict = new()
    {
        [PlatformKind.WindowsPlayer] = windows, [PlatformKind.WindowsEditor] = windows,
        [PlatformKind.Android] = android,
        [PlatformKind.IPhone] = phone, [PlatformKind.MacEditor] = phone,
    };

    static List<FontAsset> GenerateDynamicOSFontAssetList()
    {
        var found = new List<FontAsset>();
        if (!fontsNameDict.TryGetValue(Application.Platform, out var writings))
        {
            ZDebug.LogError("[ZSdfTextMgr]Unknown Platform:{0}", Application.Platform.ToString());
            return found;
        }
        // The tables are sorted, so the fonts come in the order of the LanguageFont values,
        // whatever order the entries are written in.
        foreach (var families in writings.Values)
            foreach (var family in families)
            {
                // On Android without Noto Sans CJK SC, that name is logged and Noto Sans SC is
                // tried next. A logged family therefore doesn't mean that its writing has no font.
                if (FontAsset.CreateFromSystem(family, "", PointSize) is { } font)
                {
                    font.BoldStrength = BoldStrength;
                    found.Add(font);
                    // Without this the spare families of a writing would be added as well.
                    break;
                }
                ZDebug.LogError("{0} is not found", family);
            }
        return found;
    }
}
