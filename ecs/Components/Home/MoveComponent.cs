/*
 * Pairs the current position with the target one and a dirty flag.
 */
namespace Orvex.ZGame.Home;

public struct MoveComponent
{
    public Vector3 CurPosition;
    public Vector3 TargetPosition;
    public bool IsDirty;
}
