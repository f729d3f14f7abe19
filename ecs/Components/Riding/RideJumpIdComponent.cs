/*
 * Keeps the ride's jump id, 0 until one is set.
 */
namespace Orvex.ZGame;

public struct RideJumpIdComponent
{
    public int JumpId;
}
