/*
 * Loads the settings object for what floats over heads and hands its configs to the rest of the
 * HUD. InitAsync creates an instance, finds the HudAniSetting on it and passes it to InitSetting,
 * which ApplySetting also reaches with a component from elsewhere. Configs that have a default can
 * be read at any time, while those read through setting_ are null until InitSetting has run.
 * UnInit gives the instance back, and InitAsync calls it first so that a second load does not
 * leave the earlier instance behind.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Core;
using VeltEngine;
using ZResource;

namespace Orvex.Hud;

/// <summary>The settings of all that floats over heads, as read from their object.</summary>
public sealed class HudSetting : ZSingleton<HudSetting>, ILifecycle, IInitAsync
{
    const string HUD_SETTING_ADDRESS = "ui/hud/hud_setting";
    const float UsualRange = 10;

    ZCancelSource? cancelSource_;
    /// <summary>
    /// Kept only to be released again; settings that come through ApplySetting are not recorded
    /// here, so UnInit does not release their object.
    /// </summary>
    Scenode? uGo_;
    HudAniSetting? setting_;

    public HudNormalConfig NormalConfig { get; private set; } = new();
    public HudNumberAttrsConfigNew? NumberAttrsConfig { get; private set; }
    public HudNumberNormalConfig NumberNormalConfig { get; private set; } = new();
    public HudCommonConfig CommonConfig { get; private set; } = new();
    public HudBloodAttrsConfigs HudBloodConfigs { get; private set; } = new();

    public HudBuffTipConfig? BuffTipConfig => setting_?.BuffTipConfig;
    public HudDangerClassConfig? DangerClassConfig => setting_?.DangerClassConfig;
    public HudBubbleConfig? BubbleConfig => setting_?.BubbleConfig;
    public HudBubbleConfig? CharBubbleConfig => setting_?.CharBubbleConfig;
    public HudBubbleConfig? SkillTalkConfig => setting_?.SkillTalkConfig;
    public HudUnBreakConfig? UnBreakConfig => setting_?.UnBreakConfig;
    public HudReviveConfig? ReviveConfig => setting_?.ReviveConfig;
    public HudEntityProgressConfig? EntityProgressConfig => setting_?.EntityProgressConfig;
    public HudHouseItemConfig? HouseItemConfig => setting_?.HouseItemConfig;

    public float GlobalTitleOffsetY => NormalConfig.TitleOffsetY;
    public string HudAtlas => NormalConfig.HudAtlas;
    public float HudFadeInDis => NormalConfig.HudFadeInDis;
    public float HudFadeOutDis => NormalConfig.HudFadeOutDis;
    public float LockHpHeight => NormalConfig.LockHpHeight;
    public float HudNumberSquareSpacing => NumberNormalConfig.HudNumberSquareSpacing;
    public float HudNumberDirSpacing => NumberNormalConfig.HudNumberDirSpacing;
    public Vector2 HudNumberOverlapCheckSize => NumberAttrsConfig?.OverlapCheckSize ?? default;

    /// <summary>
    /// A range of zero or less counts as not set: 0 gives 10 metres, 25 gives 25.
    /// </summary>
    public float HudDisplayMaxDistance => NormalConfig.HudDisplayRange > 0 ? NormalConfig.HudDisplayRange : UsualRange;

    public void Init() { }

    /// <summary>
    /// Both kinds of failure are logged and not passed on, so a finished await says nothing about
    /// success. The configs then keep what they held before, at first the defaults.
    /// </summary>
    public async VeltTask InitAsync()
    {
        UnInit();
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            uGo_ = await ZResLoader.Instance.CreateInstanceAsync(HUD_SETTING_ADDRESS, cancelSource_.CreateToken());
            if (uGo_ is { } settings && settings.GetComponent<HudAniSetting>() is { } found)
                InitSetting(found);
        }
        catch (ZCancelException)
        {
            ZDebug.LogError("cancel load hudSetting tmplet");
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "The settings of what floats over heads can't be read");
        }
        ZCancelSource.Return(ref cancelSource_);
    }

    public void UnInit()
    {
        ZCancelSource.Return(ref cancelSource_);
        if (uGo_ is not null)
            ZResLoader.Instance.ReleaseInstance(ref uGo_);
    }

    public static void ApplySetting(HudAniSetting hudSetting) => Instance.InitSetting(hudSetting);

    /// <summary>
    /// Missing configs become empty ones, so readers of these four need no null check. It ends by
    /// choosing the full number look, so whoever wants the simple one must call
    /// ChangeNumberAttrIsSimple afterwards.
    /// </summary>
    public void InitSetting(HudAniSetting hudSetting)
    {
        setting_ = hudSetting;
        NormalConfig = hudSetting.NormalConfig ?? new();
        NumberNormalConfig = hudSetting.NumberNormalConfig ?? new();
        CommonConfig = hudSetting.CommonConfig ?? new();
        HudBloodConfigs = hudSetting.BloodAttrsConfig ?? new();
        ChangeNumberAttrIsSimple(false);
    }

    /// <summary>
    /// Falls back step by step: in PC mode the large set, then the small one of the same kind, then
    /// the full small one. Simple numbers in PC mode without a HudNumberAttrs_PC_Simple thus take
    /// HudNumberAttrs_Simple, and HudNumberAttrs if that is missing too.
    /// </summary>
    public void ChangeNumberAttrIsSimple(bool isSimple)
    {
        var small = isSimple ? setting_?.HudNumberAttrs_Simple : setting_?.HudNumberAttrs;
        var large = isSimple ? setting_?.HudNumberAttrs_PC_Simple : setting_?.HudNumberAttrs_PC;
        NumberAttrsConfig = (GameContext.IsPlayInPCMode ? large : null) ?? small ?? setting_?.HudNumberAttrs;
    }

    /// <summary>
    /// Null when no number config is loaded or the type has no entry, so callers must check.
    /// </summary>
    public HudNumberAttrs? GetHudNumberAttrs(EHudNumberEffectType type) => NumberAttrsConfig?.Dic.GetValueOrDefault(type);

    /// <summary>
    /// A missing type is logged as an error and gives null, on which the health bar is not drawn.
    /// </summary>
    public HudBloodAttrs? GetHudBloodAttrs(EHudTitleType bloodType)
    {
        if (HudBloodConfigs.Data.TryGetValue(bloodType, out var attrs))
            return attrs;
        ZDebug.LogError("Not Find {0} type HudBloodAttrs, Please Configuration !!!", bloodType);
        return null;
    }

    /// <summary>
    /// A type without an entry gets a zero offset, as does every type before the settings are
    /// there.
    /// </summary>
    public Vector2 GetHudTitleOffset(EHudTitleType titleType) => setting_?.TitleOffsetConfig?.HudTitleOffsetDic.GetValueOrDefault(titleType) ?? default;

    /// <summary>The last look for an index above.</summary>
    public HudTextAttr? GetHudTitleTextAttr(EHudTitleType titleType, int index) =>
        setting_?.TitleTextAttrConfig?.HudTitleTextAttrsDic.GetValueOrDefault(titleType) is { Count: > 0 } looks ? looks[Math.Clamp(index, 0, looks.Count - 1)] : null;

    public HudUniversalTagConfig? GetHudUniversalTag() => setting_?.UniversalTagConfig;

    public HudCombatTagConfig? GetHudCombatTagConfig() => setting_?.HudCombatTagConfig;
}
