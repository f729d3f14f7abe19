using VeltEngine;

namespace Orvex.Hud;

/// <summary>All that says how things over heads look and behave. It lies on the root of the settings object.</summary>
public sealed class HudAniSetting : VeltBehaviour
{
    public HudNormalConfig? NormalConfig;

    // Numbers, for small screens and large ones, with all their effects or plainly.
    public HudNumberAttrsConfigNew? HudNumberAttrs, HudNumberAttrs_Simple, HudNumberAttrs_PC, HudNumberAttrs_PC_Simple;
    public HudNumberNormalConfig? NumberNormalConfig;
    public HudBuffTipConfig? BuffTipConfig;
    public HudDangerClassConfig? DangerClassConfig;
    public HudCommonConfig? CommonConfig;
    public HudBloodAttrsConfigs? BloodAttrsConfig;
    public HudUniversalTagConfig? UniversalTagConfig;
    public HudCombatTagConfig? HudCombatTagConfig;
    public HudTitleOffsetConfig? TitleOffsetConfig;
    public HudTitleTextAttrConfig? TitleTextAttrConfig;

    // What is said: by the world, by characters, and shouted with skills.
    public HudBubbleConfig? BubbleConfig, CharBubbleConfig, SkillTalkConfig;
    public HudUnBreakConfig? UnBreakConfig;
    public HudReviveConfig? ReviveConfig;
    public HudEntityProgressConfig? EntityProgressConfig;
    public HudHouseItemConfig? HouseItemConfig;
    public bool AutoLoadInEditor;
}
