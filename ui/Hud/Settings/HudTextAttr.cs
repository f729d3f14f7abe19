/*
 * Describes how texts over heads look and where titles sit, as data that HudSetting looks up by
 * title type. Offsets are one per type; looks are a list per type, from which GetHudTitleTextAttr
 * picks by a clamped index.
 */
using VeltEngine;

namespace Orvex.Hud;

/// <summary>How a text looks.</summary>
[Serializable]
public sealed partial class HudTextAttr
{
    public EEffect Style;
    public Color32 ClrShadow;
    public int ShadowX, ShadowY;
    public float Size = 1;
    /// <summary>
    /// One colour for each corner, so a text in a single colour needs it set four times, as
    /// PushMultiParkourRank does with white.
    /// </summary>
    public Color ClrLeftUp, ClrLeftDown, ClrRightUp, ClrRightDown;
    public int CharGap, LineGap, FontOffsetY;

    // For titles that are signs.
    public int SpriteOffsetY, SpriteReduceHeight, IconHeight, IconWidth;
}

public sealed class HudTitleOffsetConfig : DataAsset
{
    public HudTitleOffsetDictionary HudTitleOffsetDic = [];
}

public sealed class HudTitleOffsetDictionary : Dictionary<EHudTitleType, Vector2>;

public sealed class HudTitleTextAttrConfig : DataAsset
{
    public HudTitleTextAttrsDictionary HudTitleTextAttrsDic = [];
}

/// <summary>Some titles have several looks.</summary>
public sealed class HudTitleTextAttrsDictionary : StoredDictionary<EHudTitleType, List<HudTextAttr>, HudTitleTextAttrListStorage>;

public sealed class HudTitleTextAttrListStorage : ValueStorage<List<HudTextAttr>>;
