using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How one thing sits on women, on men, and on single bodies, clothes or hair by their names.</summary>
public sealed class ZModelAdapterAsset : DataAsset
{
    public AdaterParam AdapterEquip_F = new(), AdapterEquip_M = new();
    public Dictionary<string, AdaterParam> AdapterEquipDict = [];

    public void CopyData(AdapterEquipData other) =>
        (AdapterEquip_F, AdapterEquip_M, AdapterEquipDict) = (other.AdapterEquip_F, other.AdapterEquip_M, new(other.AdapterEquipDict));
}
