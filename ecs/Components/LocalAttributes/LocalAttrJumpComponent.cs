/*
 * Describes a jump with its type, step and velocities; the normal of a kicked wall is kept as a
 * quaternion.
 */
using Zproto;

namespace Orvex.ZGame;

public struct LocalAttrJumpComponent
{
    public EJumpType JumpType;
    public int JumpStep;
    public Vector3 JumpHorVector;
    public float JumpVerVelocity;
    public Vector3 KickWallPos;
    public Quaternion KickWallNormal;
}
