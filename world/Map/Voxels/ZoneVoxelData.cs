using VeltEngine;

namespace Orvex.ZoneVoxel;

/// <summary>Zones that lie one above the other, in cubes.</summary>
public sealed class ZoneVoxelData : DataAsset
{
    /// <summary>Metres along the edge of a cube.</summary>
    public int SectorUnit = 4;

    /// <summary>The layer of the area map that the zones belong to.</summary>
    public int LayerIndex = 1;

    public List<ZoneVoxelLayerItem> AllZoneData = [new()];

    /// <param name="height">of who stands there; it makes no difference</param>
    public bool OverLap(Vector3 pos, out int layerIndex, out byte zoneIndex, float height)
    {
        (layerIndex, zoneIndex) = (LayerIndex, 0);
        foreach (var item in AllZoneData)
            if (item.OverLap((int)(pos.X / SectorUnit), (int)(pos.Y / SectorUnit), (int)(pos.Z / SectorUnit), out zoneIndex))
                return true;
        return false;
    }
}
