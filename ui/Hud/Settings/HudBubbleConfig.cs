using VeltEngine;

namespace Orvex.Hud;

public sealed class HudBubbleConfig : DataAsset
{
    /// <summary>Longer lines are broken.</summary>
    public int Width;
    public float OffsetY;
    public string Bg = "";
    public int BgOffsetY;

    /// <summary>Points at the speaker.</summary>
    public string Tail = "";
    public int BorderWidth, BorderHeight;

    /// <summary>Seconds, when nothing else is said.</summary>
    public float ShowTime;

    /// <summary>0 for no limit.</summary>
    public int MaxCharCount;
    public HudTextAttr[] TextAttrs = [];
}
