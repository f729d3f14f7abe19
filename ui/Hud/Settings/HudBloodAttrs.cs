using VeltEngine;

namespace Orvex.Hud;

/// <summary>What all health bars share. Speeds are shares of the bar in a second.</summary>
public sealed class HudBloodAttrsConfigs : DataAsset
{
    public HudBloodAttrsDictionary Data = [];
    public float LittleSubBloodSpeed = 1, LagreSubBloodSpeed = 1, AddBloodSpeed = 1;

    /// <summary>How long what was lost stays to be seen.</summary>
    public float WaitBloodTime = 1;

    // Shines up when a fight begins.
    public string InFightSprite = "";
    public int InFightWidth, InFightHeight;
    public KeyframeCurve? InFightAlphaCurve, InFightHDRExposure;

    public string VulnerabilitySprite = "", RainBowSprite = "";
    public Vector4 VulnerabilityParam;

    /// <summary>For what somebody else has attacked first.</summary>
    public string GrayBloodSprite = "";

    /// <summary>Heights of the background and the bar while there is no fight.</summary>
    public Vector2 NotBattleSize = new(1, 1);
    public string DefaultShieldSprite = "";
}

[Serializable]
public sealed class HudBloodAttrs
{
    public string BgSprite = "", DefaultBloodSprite = "", BattleBloodSprite = "";

    // What was lost, by a small blow and by a heavy one.
    public string LittleSubBloodSprite = "", LagreSubBloodSprite = "";
    public int BgWidth, BgHeight, BloodWidth, BloodHeight;
}

public sealed class HudBloodAttrsDictionary : Dictionary<EHudTitleType, HudBloodAttrs>;

/// <summary>How near something is to losing its balance.</summary>
public sealed class HudUnBreakConfig : DataAsset
{
    public string BgSprite = "", DefaultUnBreakSprite = "", AddUnBreakSprite = "", LockUnBreakSprite = "", FlickUnBreakSprite = "";
    public int BgWidth, BgHeight, UnBreakWidth, UnBreakHeight, FlickUnBreakWidth, FlickUnBreakHeight;
    public string LockIcon = "";
    public int LockSize, LockOffsetX;
    public KeyframeCurve? AlphaCurve, HDRExposureCurve;
}
