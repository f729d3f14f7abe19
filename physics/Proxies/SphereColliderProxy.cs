/*
 * Gives a scene object a sphere collider; Create and Reshape both take WorldRadius, so a new
 * collider and a resized one agree.
 */
using VeltEngine;
using ZPhysx.Easy;

namespace ZPhysx.Velt;

public sealed class SphereColliderProxy : SimpleShapeColldierProxy
{
    [SerializeField] float radius_ = 0.5f;

    public float Radius
    {
        get => radius_;
        set
        {
            if (radius_ == value)
                return;
            radius_ = value;
            Reshape();
        }
    }

    public override Bounds LocalBounds => new(Center, Vector3.One * (2 * radius_));

    /// <summary>
    /// A sphere cannot be stretched, so the largest absolute scale counts: radius 0.5 under scale
    /// (1, -3, 2) gives 1.5. The var pattern matches whatever it gets and only reads the scale
    /// once.
    /// </summary>
    float WorldRadius => Transform.LossyScale is var scale
        ? MathF.Abs(radius_) * MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z))) : 0;

    protected override Collider? Create(RigidActor? actor, Vector3 position, Quaternion rotation) =>
        actor.AddSphereCollider(WorldRadius, position, Scenode.Layer, Scenode.Layer, IsTrigger);

    protected override void Reshape() => ((SphereCollider?)GetColliderAllowNull())?.Radius = WorldRadius;
}
