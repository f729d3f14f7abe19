/*
 * Plain data of a convex mesh collider, which names its mesh by id.
 */
using VeltEngine;

namespace ZPhysx;

public struct ConvexMeshDesc
{
    public ColliderCommon CommonDesc;
    public int MeshId;
    public Vector3 Scale;
}
