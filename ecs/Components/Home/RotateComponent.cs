/*
 * Pairs the current rotation with the target one and a dirty flag.
 */
namespace Orvex.ZGame.Home;

public struct RotateComponent
{
    public Quaternion CurRotation;
    public Quaternion TargetRotation;
    public bool IsDirty;
}
