using VeltEngine;
using Zproto;

namespace Orvex.Hud;

/// <summary>Small signs beside the name.</summary>
public sealed class HudUniversalTagConfig : DataAsset
{
    public Vector2 TalentSize, TalentOffset1, TalentOffset2, TalentOffset3;
    public string TalentIcon1 = "", TalentIcon2 = "";

    // Places up to the twelfth are pictures, others are written.
    public string ParkourIconPrefix = "";
    public int ParkourIconHeight, ParkourIconWidth;
    public float ParkourFontSize, ParkourFontGap, ParkourFontOffsetY;
    public Vector2 RankStarSize;
    public string CharNewbieSprite = "";
    public Vector2 CharNewbieSize, CharNewbieOffset;
}

/// <summary>What a monster shows that has noticed somebody or begins to fight.</summary>
public sealed class HudCombatTagConfig : DataAsset
{
    public string ProgressBg = "";
    public int ProgressBgWidth, ProgressBgHeight;
    public string ProgressSprite = "";
    public int ProgressSpriteWidth, ProgressSpriteHeight;
    public Vector2 ProgressSpriteOffset;
    public float FightEffectTime, EndAlertTime;
    public KeyframeCurve? EndAlertAlphaCurve, EndAlertHDRCurve;
    public HudCombatTagUnit[] AlertIconList = [], InFightIconList = [];
}

[Serializable]
public sealed class HudCombatTagUnit
{
    public string Icon = "";
    public Vector2 Size, Offset;
    public KeyframeCurve? AlphaCurve, ScaleCurve;
}

/// <summary>How dangerous a monster's kind of damage is.</summary>
public sealed class HudDangerClassConfig : DataAsset
{
    public Vector2 IconSize, IconOffset;
    public Dictionary<EDamageProperty, DangerTag> IconPath = [];
}

/// <summary>The sprites of the levels.</summary>
[Serializable]
public struct DangerTag
{
    public string low, mid, high;
}

public sealed class HudEntityProgressConfig : DataAsset
{
    /// <summary>By the kind of progress.</summary>
    public string[] ProgressSprites = [];
    public string BgSprite = "";
    public Vector2 BgSize, ProgressSize, Offset;
}
