using ZPhysx.Easy;

namespace Orvex.Physx.Character;

/// <summary>What a character stands on.</summary>
public struct GroundInfo(Vector3 point, Vector3 normal, Vector3 tangentNormal, Collider? collider, bool isOnFloor)
{
    public Vector3 point = point;

    /// <summary>Of the floor, where there is one: on the edge of a step that of its top.</summary>
    public Vector3 normal = normal;

    /// <summary>Of the place as the capsule touched it.</summary>
    public Vector3 tangentNormal = tangentNormal;

    public Collider? collider = collider;
    public bool isOnFloor = isOnFloor;
}
