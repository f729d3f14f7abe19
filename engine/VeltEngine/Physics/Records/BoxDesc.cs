/*
 * Plain data of a box collider, with half its edge lengths.
 */
using VeltEngine;

namespace ZPhysx;

public struct BoxDesc
{
    public ColliderCommon CommonDesc;
    public Vector3 HalfSize;
}
