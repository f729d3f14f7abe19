using Orvex.ZGame.Home;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Markers over what grows at home, by the state it is in.</summary>
public sealed class HudHouseItemConfig : DataAsset
{
    public Dictionary<EFarmlandHudState, HudHouseItemAttr> HouseItemDictionary = [];
    public Vector2 InitSize;
}

[Serializable]
public sealed class HudHouseItemAttr
{
    public string IconSprite = "", ProgressSprite = "";
    public Vector2 BgSize, Size;
}
