using VeltEngine;

namespace Orvex.Hud;

public sealed class HudNormalConfig : DataAsset
{
    /// <summary>Metres from the player; monsters have distances of their own.</summary>
    public float HudDisplayRange;

    /// <summary>Metres by which all plates begin higher.</summary>
    public float TitleOffsetY;
    public string HudAtlas = "";

    /// <summary>Address of the sprites that all languages share.</summary>
    public string BaseAtlas = "";

    /// <summary>By the code of the language, sprites with words in them.</summary>
    public Dictionary<string, string> HudAtlasDict = [];

    // Addresses of further names for sprites, alike.
    public string BaseSpriteInfo = "";
    public Dictionary<string, string> HudSpriteInfoDict = [];

    /// <summary>Lies behind names, which are then to be read before anything.</summary>
    public string PlateSprite = "";
    public Vector2 PlateBorder;

    /// <summary>Metres from the eye until which names are wholly to be seen, and from which on not at all.</summary>
    public Vector2 NameFade;

    // Plates of villagers fade when the camera comes this close, and come back from there on. Squared.
    public int HudFadeInDis, HudFadeOutDis;

    /// <summary>Where a monster's health bar hangs, whatever is below it.</summary>
    public float LockHpHeight;

    /// <summary>How far above and below the screen an anchor may be and still be pulled inside, as shares of its height.</summary>
    public Vector2 HudScreanBorder;
    public float PCHudFactor = 1, MobileHudFactor = 1;
}

/// <summary>
/// How plates shrink with the distance: full size until x metres, and from y metres on z of it. All zeros for always full.
/// </summary>
public sealed class HudCommonConfig : DataAsset
{
    public Vector3 CommonHudSize;
    public Dictionary<EHudTitleType, Vector3> OtherHudSize = [];
}
