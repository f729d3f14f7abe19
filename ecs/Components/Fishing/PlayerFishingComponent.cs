/*
 * Records where the player fishes: the spot and direction, the area's placement and ranges, and
 * the fishing object's uuid.
 */
namespace Orvex.ZGame;

public struct PlayerFishingComponent
{
    public int AreaId;
    public Vector3 FishingPos;
    public Vector3 FishingDir;
    public Vector3 AreaPosition;
    public Quaternion AreaRotation;
    public float AreaRangeX;
    public float AreaRangeZ;
    public long FishingObjUuid;
}
