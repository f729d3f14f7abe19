using ZPhysx.Easy;

namespace Orvex.Physx.Character;

/// <summary>Something that a character met on its way.</summary>
public struct MoveContact(Vector3 position, Vector3 normal, Collider? collider)
{
    public Vector3 position = position, normal = normal;
    public Collider? collider = collider;
}
