/*
 * Pairs positions like MoveComponent, but as a separate component for the preview.
 */
namespace Orvex.ZGame.Home;

public struct PreviewMoveComponent
{
    public Vector3 CurPosition;
    public Vector3 TargetPosition;
    public bool IsDirty;
}
