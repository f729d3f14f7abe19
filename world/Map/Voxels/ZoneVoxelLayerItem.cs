/*
 * Finds a cube's zone through nested dictionaries, x, then z, then y; a key missing at one level
 * gives false and zone 0.
 */
namespace Orvex.ZoneVoxel;

[Serializable]
public sealed class ZoneVoxelLayerItem
{
    /// <summary>Zones by the cube's x, z and y.</summary>
    public Dictionary<int, Dictionary<int, Dictionary<int, byte>>> AllVoxelData = [];

    public bool OverLap(int x, int y, int z, out byte zoneIndex)
    {
        zoneIndex = 0;
        return AllVoxelData.TryGetValue(x, out var column) && column.TryGetValue(z, out var heights) && heights.TryGetValue(y, out zoneIndex);
    }
}
