/*
 * Keeps the size of a box in the space of its scene object and gives the collider that size times
 * the world scale, in Create when it is made and in Reshape when it changes.
 */
using VeltEngine;
using ZPhysx.Easy;

namespace ZPhysx.Velt;

public sealed class BoxColliderProxy : SimpleShapeColldierProxy
{
    [SerializeField] Vector3 size_ = Vector3.One;

    public Vector3 Size
    {
        get => size_;
        set
        {
            if (size_ == value)
                return;
            size_ = value;
            Reshape();
        }
    }

    /// <summary>Null until somebody needed it.</summary>
    public BoxCollider? Box => (BoxCollider?)GetColliderAllowNull();

    public override Bounds LocalBounds => new(Center, size_);

    /// <summary>
    /// A mirrored scene object has a negative scale, so each part is made positive: size (1, 2, 3)
    /// at scale (-2, 1, 1) gives (2, 2, 3).
    /// </summary>
    Vector3 WorldSize => Vector3.Scale(size_, Transform.LossyScale) is var size ? new(MathF.Abs(size.X), MathF.Abs(size.Y), MathF.Abs(size.Z)) : default;

    protected override Collider? Create(RigidActor? actor, Vector3 position, Quaternion rotation) =>
        actor.AddBoxCollider(WorldSize, position, rotation, Scenode.Layer, Scenode.Layer, IsTrigger);

    protected override void Reshape() => Box?.Size = WorldSize;
}
