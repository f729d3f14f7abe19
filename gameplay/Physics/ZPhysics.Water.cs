using Orvex.Utility;
using ZPhysx;

namespace Orvex.ZGame;

public static partial class ZPhysics
{
    /// <summary>The surface below a place, or the place itself.</summary>
    public static bool TryGetWaterPoint(Vector3 point, float maxLength, out Vector3 waterPos, int terrainLayerIndex, bool isCheckTerrain)
    {
        var hit = default(RaycastHit);
        var isWater = (!isCheckTerrain || MayBeWater(point, terrainLayerIndex)) && RayDown(point, maxLength, ZLayerUtils.LAYER_MASK_WATER, out hit);
        waterPos = isWater ? hit.Point : point;
        return isWater;
    }

    /// <summary>False when something else lies above the water.</summary>
    public static bool TryGetWaterPointAndDepth(
        Vector3 pos, float maxLength, out float waterDepth, out Vector3 stickWaterPos, out Vector3 stickNormal, int terrainLayerIndex, bool isCheckTerrain)
    {
        (waterDepth, stickWaterPos, stickNormal) = (0, pos, Vector3.Up);
        if (isCheckTerrain && !MayBeWater(pos, terrainLayerIndex) || !RayDown(pos, maxLength, GroundLayerMask, out var surface) || PhysxExt.GetColliderLayer(surface) != ZLayerUtils.LAYER_WATER)
            return false;
        var bed = RayDown(pos, maxLength, GroundLayerMask & ~ZLayerUtils.LAYER_MASK_WATER, out var hit) ? hit.Distance : maxLength;
        (waterDepth, stickWaterPos, stickNormal) = (bed - surface.Distance, surface.Point, surface.Normal);
        return true;
    }

    /// <param name="disToWater">From the surface up to the place, below 0 in the water.</param>
    public static bool TryGetWaterDepthAndDisToWater(
        Vector3 pos, float maxLength, float offsetY, out float depth, out float disToWater, out Vector3 waterNormal, int terrainLayerIndex, bool isCheckTerrain)
    {
        var isWater = TryGetWaterPointAndDepth(pos + Vector3.Up * offsetY, maxLength + offsetY, out depth, out var surface, out waterNormal, terrainLayerIndex, isCheckTerrain);
        disToWater = isWater ? pos.Y - surface.Y : 0;
        return isWater;
    }

    /// <summary>The map of the ground rules out what it shows as land. Where there is none, the surface alone counts.</summary>
    static bool MayBeWater(Vector3 place, int terrainLayerIndex) =>
        !MiniMapManager.Instance.TryGetTerrainAttrIndex(place, out var ground, terrainLayerIndex) || ground is TerrainAttrType.EWater or TerrainAttrType.EWaterSand;
}
