/*
 * Holds the virtual move velocity as a single float, without a direction vector.
 */
namespace Orvex.ZGame;

public struct LocalAttrVirtualMoveVelocityComponent
{
    public float Value;
}
