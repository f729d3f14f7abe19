/*
 * Holds the size and handle of a check collider; Inited starts out false.
 */
namespace Orvex.ZGame;

public struct ZCheckColliderComponent
{
    public Vector3 CheckSize;
    public NodeColliderHandle CheckCollider;
    public bool Inited;
}
