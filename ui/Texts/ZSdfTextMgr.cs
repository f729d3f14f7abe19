using Orvex.Launch;
using Orvex.SDK;
using Orvex.Utility.Localization;
using VeltEngine.Sdft;
using ZResource;

namespace Orvex.ZUi;

/// <summary>Owns the fonts of all texts and changes them with the language.</summary>
public sealed class ZSdfTextMgr : ZSingleton<ZSdfTextMgr>, ILifecycle, IInitAsync
{
    readonly HashSet<ZSdftText> texts_ = [];
    ZCancelSource? cancelSource_;
    StyleSheet? fixedStyleSheet;
    List<FontAsset> dynamicOSFontAssetList = [];
    FontAsset? supplementStaticFontAssetThai;
    FontAsset? numberStaticFontAsset;
    LanguageFonts? fonts_;
    bool isUpdating_, isOutdated_;

    /// <summary>The font of texts in the current language. Null before the first has been loaded.</summary>
    public FontAsset? CurrentLanguageFontAsset => fonts_?.Common;

    /// <summary>Texts in it keep it in every language.</summary>
    public FontAsset? NumberFontAsset => numberStaticFontAsset;

    /// <param name="suffix">The name of an outline or shade; the font's own look without one, or when there is none of the name.</param>
    public Material? GetCurrentLanguageMaterial(string? suffix) => fonts_?.MaterialOf(suffix);

    public Font? GetSourceFont() => fonts_?.Dynamic?.SourceFont;

    public void Init() { }

    public async VeltTask InitAsync()
    {
        cancelSource_ = ZCancelSource.Rent();
        LocalizationMgr.Instance.LanguageChanged += OnLanguageChange;
        dynamicOSFontAssetList = SdftFontHandler.GenerateDynamicOSFontAssetList();
        await VeltTask.WhenAll(LoadStyles(cancelSource_), LoadNumberFont(cancelSource_), LoadThaiFont(cancelSource_));
        await AsyncUpdateLanguageFontAsset();
    }

    public void UnInit()
    {
        ZCancelSource.Return(ref cancelSource_);
        LocalizationMgr.Instance.LanguageChanged -= OnLanguageChange;
        fonts_?.Release(null);
        fonts_ = null;
        var loader = ZResLoader.Instance;
        loader.ReleaseAsset(ref numberStaticFontAsset);
        loader.ReleaseAsset(ref supplementStaticFontAssetThai);
        loader.ReleaseAsset(ref fixedStyleSheet);
    }

    public void OnLanguageChange()
    {
        // Setting a text may wake others.
        foreach (var text in texts_.ToArray())
            text.RefreshText();
        AsyncUpdateLanguageFontAsset().Forget();
    }

    internal void Add(ZSdftText text) => texts_.Add(text);

    internal void Remove(ZSdftText text) => texts_.Remove(text);

    async VeltTask LoadStyles(ZCancelSource source)
    {
        fixedStyleSheet = await LanguageFonts.Load<StyleSheet>("style_sheets/fixed_style_sheet", source, allowFail: true);
        if (fixedStyleSheet)
            StyleSheet.Default = fixedStyleSheet;
    }

    async VeltTask LoadNumberFont(ZCancelSource source) => numberStaticFontAsset = await LanguageFonts.Load<FontAsset>("number_sdf_static", source);

    async VeltTask LoadThaiFont(ZCancelSource source) => supplementStaticFontAssetThai = await LanguageFonts.Load<FontAsset>("supplement_th", source);

    /// <summary>Loads what the language needs before anything changes. A language that is chosen meanwhile comes next.</summary>
    async VeltTask AsyncUpdateLanguageFontAsset()
    {
        isOutdated_ = true;
        if (isUpdating_)
            return;
        isUpdating_ = true;
        try
        {
            while (isOutdated_ && cancelSource_ is { } source)
            {
                isOutdated_ = false;
                var next = await LanguageFonts.Load(GetScript(), source);
                if (!next.Common && fonts_ != null)
                {
                    // Texts go on with what they have.
                    next.Release(fonts_);
                    continue;
                }
                var old = fonts_;
                SetFonts(next);
                // What is on the screen was drawn with the old ones.
                await VeltTask.NextFrame();
                old?.Release(next);
            }
        }
        finally
        {
            isUpdating_ = false;
        }
    }

    void SetFonts(LanguageFonts fonts)
    {
        fonts_ = fonts;
        if (fonts.Common is { } common)
            common.Fallbacks = [supplementStaticFontAssetThai, fonts.Dynamic, .. dynamicOSFontAssetList];
        // Hidden ones too: they could not tell later which look of the old font they had.
        foreach (var text in texts_.ToArray())
            if (text)
                text.RefreshCurrentLanguageFontAndMaterial();
    }

    /// <summary>The end of the fonts' names.</summary>
    static string GetScript()
    {
        switch ((LanguageType)LocalizationMgr.Instance.GetCurrentLanguage())
        {
            // Publishers whose players mostly read simplified Chinese: their names stand in English texts too.
            case LanguageType.en when ZLogin.GetSDKType() is 6 or 7 or 8:
            case LanguageType.zh_Hans:
                return "sc";
            case LanguageType.en or LanguageType.zh_Hant or LanguageType.th:
                return "tc";
            case LanguageType.ja or LanguageType.ko:
                return "jp";
            default:
                ZDebug.LogError("[ZSdfTextMgr]Unknown Language Type");
                return "jp";
        }
    }
}
