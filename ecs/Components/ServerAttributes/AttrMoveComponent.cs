using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrMoveComponent
{
    /// <summary>An action of several characters moves the entity.</summary>
    public bool Disabled;
    public int MoveType;
    public float Velocity;
    public Vector3 MoveForce;
}
