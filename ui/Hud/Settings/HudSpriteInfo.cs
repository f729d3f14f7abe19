using VeltEngine;

namespace Orvex.Hud;

/// <summary>Sprites that are asked for by other names than their own.</summary>
public sealed class HudSpriteInfo : DataAsset
{
    /// <summary>The address of each by its name.</summary>
    public Dictionary<string, string> SpriteInfoDic = [];
}
