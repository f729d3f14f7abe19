using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A shape that hair and cloth keep outside of, or inside.</summary>
public abstract class DynamicBoneColliderBase : VeltBehaviour
{
    public enum Direction { X = 0, Y = 1, Z = 2 }
    public enum Bound { Outside = 0, Inside = 1 }

    /// <summary>The bone that it moves with; its own object where none is given.</summary>
    public Transform? m_Node;
    public Direction m_Direction = Direction.Y;
    public Vector3 m_Center;
    public Bound m_Bound = Bound.Outside;

    public Transform Node => m_Node ? m_Node! : Transform;

    private protected Vector3 Axis => m_Direction switch { Direction.X => Vector3.Right, Direction.Y => Vector3.Up, _ => Vector3.Forward };

    /// <summary>The shape as it stands in this frame.</summary>
    internal abstract SpringCollider Now { get; }
}
