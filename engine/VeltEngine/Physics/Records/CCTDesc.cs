/*
 * Plain data of a character controller: its capsule and movement limits.
 */
namespace ZPhysx;

public struct CCTDesc
{
    public CapsuleDesc Capsule;
    public float MinMoveDistance, StepOffset, SkinWidth, SlopeLimit;
}
