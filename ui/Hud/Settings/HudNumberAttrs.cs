using VeltEngine;

namespace Orvex.Hud;

public sealed class HudNumberAttrsConfigNew : DataAsset
{
    public Dictionary<EHudNumberEffectType, HudNumberAttrs> Dic = [];

    public Vector2 OverlapCheckSize = new(0.5f, 0.5f);

    /// <summary>Of a digit that has no size of its own.</summary>
    public Vector2 HudNumberSize;
    public Vector3 TagIconSize;

    /// <summary>Metres to the side of what was hit.</summary>
    public float NumberOffset;
}

/// <summary>One kind of number. Curves go over the share of its time that has passed.</summary>
[Serializable]
public sealed class HudNumberAttrs
{
    public Vector2 HudSize;
    public float DurationTime = 1;
    public HudNumberSpriteAttr MainSpriteAtts = new();
    public HudNumberSpriteAttr[] OtherSpriteAtts = [], BgSpriteAtts = [];
    public bool IsNotContainNumber;

    /// <summary>Digits appear one after the other while the curve is above 0.</summary>
    public bool IsTypewriter;
    public float TypewriterInterval;
    public KeyframeCurve? TypewriterEnableCurve;
    public bool IsFlashback;

    /// <summary>In metres, how far from the hit it may appear.</summary>
    public Vector2 OffsetRange, MultiSegmentOffsetRange;
    public KeyframeCurve? HDRExposure;

    // Signs of blows that were blocked and lucky ones.
    public string BlockStr = "", LuckyStr = "";
}

[Serializable]
public sealed class HudNumberSpriteAttr
{
    /// <summary>For digits what their names begin with.</summary>
    public string SpriteOrFoldName = "";
    public HudNumberSpriteType Type;
    public int SpriteGap;
    public HudNumberAnimAttr? AnimAttr;
    public Vector2 Offset, Size;
}

/// <summary>How a number moves, fades, grows and shines.</summary>
public sealed class HudNumberAnimAttr : DataAsset
{
    public KeyframeCurve? XMoveCure, YMoveCure;
    public float OffsetX, OffsetY;
    public KeyframeCurve? AlphaCurve, ScaleCurve;

    /// <summary>Its own brightness counts, not that of the kind of number.</summary>
    public bool IsSubHDRExposure;
    public KeyframeCurve? HDRExposureCurve;
}

public sealed class HudNumberNormalConfig : DataAsset
{
    public float HudNumberSquareSpacing, HudNumberDirSpacing;

    /// <summary>From so many on no more appear.</summary>
    public short CountLimit;

    /// <summary>Up to x numbers each is drawn anew in every y-th frame.</summary>
    public Vector2[] UpdateRateArray = [];

    /// <summary>From so many on they keep only a share of their time.</summary>
    public short PreStopCountLimit;
    public float PreStopScale = 1;
}
