/*
 * Pairs current and target rotation for the preview, kept apart from RotateComponent.
 */
namespace Orvex.ZGame.Home;

public struct PreviewRotateComponent
{
    public Quaternion CurRotation;
    public Quaternion TargetRotation;
    public bool IsDirty;
}
