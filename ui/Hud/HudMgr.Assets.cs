/*
 * Loads the font, atlases, sprite name tables and material of the HUD, and trades those of the
 * language when it changes. InitAsync and OnLanguageChange both lead to LoadAssets, which loads
 * into locals and trades them for the fields only if the language is still the one it began with.
 * GetSpriteInfo answers from the atlases and remembers its answers until the next trade. A rebuilt
 * font texture only raises a flag, which RenewLetters works off in the late update, before
 * drawing.
 */
using DAraz;
using Orvex.Utility;
using Orvex.Utility.Localization;
using Orvex.ZGame;
using VeltEngine;
using ZResource;

namespace Orvex.Hud;

// Font, sprites and the material that draws them.
partial class HudMgr
{
    const string MaterialAddress = "ui/material/hud_sprite", UsualFont = "Fonts & Materials/wqy-microhei";

    static readonly int commonId = Shader.PropertyId("_Tex0"), fontId = Shader.PropertyId("_Tex1"), languageId = Shader.PropertyId("_Tex2");

    /// <summary>
    /// Answers of GetSpriteInfo by the name asked for, misses included. They hold for one set of
    /// atlases, so whoever trades an atlas has to clear them.
    /// </summary>
    readonly Dictionary<string, SpriteInfo> sprites = [];
    /// <summary>
    /// Rented at the start of LoadAssets. Load takes its tokens from it, so Load can only be called
    /// from within LoadAssets.
    /// </summary>
    ZCancelSource? cancelSource_;
    /// <summary>
    /// font_ is the one in use and may be the built-in one; loadedFont is what the resource loader
    /// gave, and so the one to hand back to it.
    /// </summary>
    Font? font_, loadedFont;
    SpriteAtlas? commonAtlas, languageAtlas;
    HudSpriteInfo? commonNames, languageNames;
    Material? mat_;
    bool isLoading, isFontStale;

    /// <summary>The client's own until that of the language is there.</summary>
    public Font? HudFont
    {
        get => font_ ??= BuiltIn.Load<Font>(UsualFont);
        internal set => font_ = value;
    }

    public Material? Mat => mat_;

    public async VeltTask InitAsync()
    {
        IsActive = true;
        await HudSetting.Instance.InitAsync();
        // A language change may have begun a load already. LoadAssets would then return at once
        // and the caller would go on too early, so this waits for that load and then runs a whole
        // one.
        while (isLoading)
            await VeltTask.Yield();
        await LoadAssets();
    }

    /// <summary>Draw nothing for a sprite that no atlas has.</summary>
    /// <param name="name">one that the settings give an address, a path or the sprite's own</param>
    public SpriteInfo GetSpriteInfo(string name)
    {
        if (sprites.TryGetValue(name, out var known))
            return known;
        // The table of the language goes before the common one, and a name that is in neither is
        // taken as the address itself.
        var address = languageNames?.SpriteInfoDic.GetValueOrDefault(name) ?? commonNames?.SpriteInfoDic.GetValueOrDefault(name) ?? name;
        // Atlases know sprites by their last part: "ui/hud/bar" is looked up as "bar". Without a
        // slash LastIndexOf gives -1, so the text from 0 on, all of it, stays.
        var file = address[(address.LastIndexOf('/') + 1)..];
        var info = Find(languageAtlas, file, 1) ?? Find(commonAtlas, file, 0) ?? default;
        // Before the common atlas is there a miss is no news. Since the miss is stored too, a name
        // is reported once until the dictionary is cleared.
        if (!info.Exists && commonAtlas is not null)
            ZDebug.LogError("缺少当前路径{0}的图", name);
        return sprites[name] = info;
    }

    static SpriteInfo? Find(SpriteAtlas? atlas, string name, byte langId)
    {
        if (atlas?.GetSprite(name) is not { } sprite)
            return null;
        // The info is taken before the sprite is destroyed, so these two steps can't change
        // places.
        var info = SpriteInfo.Of(sprite, langId);
        VeltObject.Destroy(sprite);
        return info;
    }

    void OnLanguageChange() => ChangeLanguage().Forget();

    async VeltTask ChangeLanguage()
    {
        await LoadAssets();
        ZWorld.Instance.FireWorldEvent(EEventLocalType.HudLanguageChange);
    }

    /// <summary>One at a time; whoever changes the language meanwhile is heard at the end. What was there serves until then.</summary>
    async VeltTask LoadAssets()
    {
        if (isLoading)
            return;
        isLoading = true;
        cancelSource_ = ZCancelSource.Rent();
        // These hold what the current round has loaded. After the trade they hold what was in use
        // before, so one Release serves both cases.
        var (font, atlas, names) = ((Font?)null, (SpriteAtlas?)null, (HudSpriteInfo?)null);
        try
        {
            bool isLatest;
            do
            {
                // Noted before the awaits, because the language may change during them.
                var language = LocalizationMgr.Instance.GetCurrentLanguageType();
                var config = HudSetting.Instance.NormalConfig;
                font = await Load<Font>(LocalizationMgr.Instance.GetCurrentLanguageFontAddress());
                atlas = await Load<SpriteAtlas>(config.HudAtlasDict.GetValueOrDefault(language));
                names = await Load<HudSpriteInfo>(config.HudSpriteInfoDict.GetValueOrDefault(language));
                // These three don't depend on the language, so once loaded they are kept and later
                // rounds skip them.
                commonAtlas ??= await Load<SpriteAtlas>(config.BaseAtlas);
                commonNames ??= await Load<HudSpriteInfo>(config.BaseSpriteInfo);
                mat_ ??= await Load<Material>(MaterialAddress);
                mat_?.SetFloat(ZShaderParam.ReverseY, HudUtility.GetReserveY());
                // If the language went from A to B during the loads, this is false: what was
                // loaded for A is released unused and the loop starts again for B. No await stands
                // between this check and the trade, so the answer still holds there.
                isLatest = language == LocalizationMgr.Instance.GetCurrentLanguageType();
                if (isLatest)
                {
                    (loadedFont, font, languageAtlas, atlas) = (font, loadedFont, atlas, languageAtlas);
                    (languageNames, names) = (names, languageNames);
                    font_ = loadedFont ?? BuiltIn.Load<Font>(UsualFont);
                    sprites.Clear();
                    // The material gets the new textures before Release hands back the old ones,
                    // so it isn't left pointing at them.
                    BindTextures();
                }
                // Inside the loop, since the next round overwrites the locals.
                Release();
            }
            while (!isLatest);
        }
        catch (ZCancelException)
        {
        }
        finally
        {
            // Covers a round that was cancelled or failed halfway, whose assets would otherwise
            // stay loaded. A cancel ends here; any other error goes on to the caller.
            Release();
            isLoading = false;
            ZCancelSource.Return(ref cancelSource_);
        }

        void Release()
        {
            ZResLoader.Instance.ReleaseAsset(ref font);
            ZResLoader.Instance.ReleaseAsset(ref atlas);
            ZResLoader.Instance.ReleaseAsset(ref names);
        }
    }

    /// <summary>
    /// Null when the address is null, empty or unknown to the loader. LoadAssets goes on with that,
    /// for example by using the built-in font.
    /// </summary>
    async VeltTask<T?> Load<T>(string? address) where T : VeltObject =>
        !string.IsNullOrEmpty(address) && ZResLoader.Instance.ExistAsset<T>(address) ? await ZResLoader.Instance.LoadAssetAsync<T>(address, cancelSource_!.CreateToken()) : null;

    void BindTextures()
    {
        mat_?.SetTexture(commonId, commonAtlas?.Texture);
        mat_?.SetTexture(languageId, languageAtlas?.Texture);
        mat_?.SetTexture(fontId, font_?.Material.GetTexture("_MainTex"));
    }

    /// <summary>
    /// Only a rebuild of the font in use counts, and |= keeps an earlier mark when another font is
    /// rebuilt after it.
    /// </summary>
    void OnAllFontChanged(Font font) => isFontStale |= font == font_;

    /// <summary>Letters that others asked for may push out those that are here.</summary>
    void RenewLetters()
    {
        // Renewing the letters can make the font rebuild its texture again, which raises the flag
        // once more, hence the loop. Four tries bound it, so letters that don't all fit can't hold
        // up the frame; a flag still raised is taken up in the next one.
        for (var tries = 0; isFontStale && tries < 4; tries++)
        {
            // Lowered before the work, or a rebuild that happens during it would go unnoticed.
            isFontStale = false;
            HudRenderMgr.Instance.OnAllFontChanged();
            BindTextures();
        }
    }

    void ReleaseAssets()
    {
        ZCancelSource.Return(ref cancelSource_);
        sprites.Clear();
        // This may be the built-in font, which didn't come from the loader, so it is only let go.
        font_ = null;
        ZResLoader.Instance.ReleaseAsset(ref loadedFont);
        ZResLoader.Instance.ReleaseAsset(ref languageAtlas);
        ZResLoader.Instance.ReleaseAsset(ref commonAtlas);
        ZResLoader.Instance.ReleaseAsset(ref languageNames);
        ZResLoader.Instance.ReleaseAsset(ref commonNames);
        ZResLoader.Instance.ReleaseAsset(ref mat_);
    }
}
