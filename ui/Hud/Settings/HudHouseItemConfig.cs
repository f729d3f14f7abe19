using Orvex.ZGame.Home;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Markers over what grows at home, by the state it is in.</summary>
public sealed class HudHouseItemConfig : DataAsset
{
    public HudHouseItemDictionary HouseItemDictionary = [];
    public Vector2 InitSize;
}

public sealed class HudHouseItemDictionary : Dictionary<EFarmlandHudState, HudHouseItemAttr>;

[Serializable]
public sealed class HudHouseItemAttr
{
    public string IconSprite = "", ProgressSprite = "";
    public Vector2 BgSize, Size;
}
