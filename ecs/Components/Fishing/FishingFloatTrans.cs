/*
 * Stores the float's local position and rotation, in the global namespace.
 */
using Orvex.ZGame.Pure;

[NotifyChanged]
public struct FishingFloatTrans
{
    public Vector3 LocalPosition;
    public Quaternion LocalRotation;
}
