/*
 * Holds the look and timing of buff tips as plain data: three variants, each with its own sizes,
 * offsets, text and optional animation, and one shared depth offset.
 */
using VeltEngine;

namespace Orvex.Hud;

public sealed class HudBuffTipConfig : DataAsset
{
    public HudBuffTipsAttr UpAttr = new(), DownAttr = new(), NormalShowBuff = new();

    /// <summary>Metres along the line of sight.</summary>
    public float Offset;
}

[Serializable]
public sealed class HudBuffTipsAttr
{
    public float DurationTime;
    public Vector2 Offset, OffsetRange;
    public string Bg = "";
    public Vector2 BgSize, IconSize, IconOffset, FontOffset;
    public HudTextAttr FontAttr = new();
    public HudNumberAnimAttr? AnimAttr;
}
