/*
 * Parameters of a cast; CollisionScene.Cast starts at the shape's position, not at OriginPos.
 */
using VeltEngine;

namespace ZPhysx;

public struct QueryCastInfo
{
    public QueryMask Mask;
    public Vector3 OriginPos, Dir;
    public float MaxDistance;
    public SceneQueryFlag QueryFlag;
}
