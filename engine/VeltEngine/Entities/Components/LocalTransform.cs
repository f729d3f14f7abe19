namespace VeltEngine.Entities;

/// <summary>Where an entity is, seen from what it hangs on.</summary>
public struct LocalTransform : IComponent
{
    public Vector3 Position, Scale;
    public Quaternion Rotation;

    public static readonly LocalTransform Identity = new() { Scale = Vector3.One, Rotation = Quaternion.Identity };

    public readonly Matrix4x4 Matrix => Matrix4x4.Trs(Position, Rotation, Scale);

    /// <summary>Where it is when it hangs on something at a place.</summary>
    public readonly void On(in Matrix4x4 parent, out Matrix4x4 place) => Matrix4x4.Multiply(parent, Position, Rotation, Scale, out place);
}
