/*
 * Groups a jump's type, step, direction, separate horizontal and vertical velocities, and bounce
 * id.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrJumpComponent
{
    public EJumpType JumpType;
    public int JumpStep;
    public float JumpDir;
    public float JumpHorVelocity;
    public float JumpVerVelocity;
    public int BounceJumpId;
}
