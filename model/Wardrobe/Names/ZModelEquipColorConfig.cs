using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The colours that things come in, by their names.</summary>
public sealed class ZModelEquipColorConfig : DataAsset
{
    public Dictionary<string, BaseEquipColorData> ModelMatDefaultPropertyConfigCollect = [];
}
