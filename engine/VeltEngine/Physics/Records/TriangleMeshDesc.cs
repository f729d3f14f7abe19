/*
 * Plain data of a triangle mesh collider, which names its mesh by id.
 */
using VeltEngine;

namespace ZPhysx;

public struct TriangleMeshDesc
{
    public ColliderCommon CommonDesc;
    public int MeshId;
    public Vector3 Scale;
}
