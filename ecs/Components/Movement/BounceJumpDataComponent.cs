/*
 * Keeps a bounce's jump id together with its velocity vector.
 */
namespace Orvex.ZGame;

public struct BounceJumpDataComponent
{
    public int JumpId;
    public Vector3 BounceVelocity;
}
