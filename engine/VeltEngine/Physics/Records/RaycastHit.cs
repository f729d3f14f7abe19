using VeltEngine;

namespace ZPhysx;

public struct RaycastHit
{
    public Vector3 Point, Normal;

    /// <summary>The handle of the collider in the scene that was asked.</summary>
    public ulong ColliderId;

    public float Distance;
}
