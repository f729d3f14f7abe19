/*
 * Holds adapter settings in memory; CopyData gives this object its own dictionary, so entries
 * added later stay apart from the source.
 */
namespace Orvex.ZGame;

/// <inheritdoc cref="ZModelAdapterAsset"/>
public sealed class AdapterEquipData
{
    public AdaterParam AdapterEquip_F = new(), AdapterEquip_M = new();
    public Dictionary<string, AdaterParam> AdapterEquipDict = [];

    public void CopyData(AdapterEquipData other) =>
        (AdapterEquip_F, AdapterEquip_M, AdapterEquipDict) = (other.AdapterEquip_F, other.AdapterEquip_M, new(other.AdapterEquipDict));
}
