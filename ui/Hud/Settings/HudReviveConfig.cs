using VeltEngine;

namespace Orvex.Hud;

/// <summary>The marker over somebody who lies on the ground. Sizes are width, height and place.</summary>
public sealed class HudReviveConfig : DataAsset
{
    public string Bg = "", Arrow = "", RedCircle = "", GreenCircle = "", RedProgress = "", GreenProgress = "";
    public Vector4 BgSize, ArrowSize, CircleSize, ProgressSize;
    public int ReviveFrontSize;
    public Vector2 ReviveFrontOffset;
}
