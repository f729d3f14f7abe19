/*
 * Keeps radius, height and axis of a capsule and turns them into a collider. Radius and height go
 * through WorldSize, which applies the scale of the scene object, while the axis is no part of the
 * size: it reaches the collider as AdditiveRotation in its pose. Changes go only to a collider
 * that exists.
 */
using VeltEngine;
using ZPhysx.Easy;

namespace ZPhysx.Velt;

public sealed class CapsuleColliderProxy : SimpleShapeColldierProxy
{
    const int Axes = 3;
    const float ShortestAxis = 1e-4f;

    [SerializeField] int direction_ = 1;
    [SerializeField] float radius_ = 0.5f, height_ = 1;

    /// <summary>The axis along which it stands: 0 is x, 1 is y, 2 is z.</summary>
    public int Direction
    {
        get => direction_;
        set
        {
            // Compared after wrapping, so that 4 counts as 1 and changes nothing on a capsule that
            // already stands along y.
            if (direction_ == value % Axes)
                return;
            direction_ = value % Axes;
            SyncPose();
        }
    }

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

    /// <summary>From cap to cap.</summary>
    public float Height
    {
        get => height_;
        set
        {
            if (height_ == value)
                return;
            height_ = value;
            Reshape();
        }
    }

    public override Quaternion AdditiveRotation => direction_ switch { 0 => CapsuleCollider.IdentityX, 2 => CapsuleCollider.IdentityZ, _ => CapsuleCollider.IdentityY };
    public override Bounds LocalBounds => new(Center, new(2 * radius_, height_, 2 * radius_));

    (float Radius, float Height) WorldSize => Transform.LossyScale is var scale && MathF.Abs(radius_ * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Z))) is var radius
        ? (radius, GetFixedHeight(radius, height_ * scale.Y)) : default;

    /// <summary>
    /// Height includes both caps, so it must exceed twice the radius. Radius 0.5 and height 1 give
    /// 1.0001, while height -3 gives 3.
    /// </summary>
    public static float GetFixedHeight(float radius, float height) => MathF.Max(MathF.Abs(height), 2 * MathF.Abs(radius) + ShortestAxis);

    protected override Collider? Create(RigidActor? actor, Vector3 position, Quaternion rotation) =>
        actor.AddCapsuleCollider(WorldSize.Radius, WorldSize.Height, position, rotation, Scenode.Layer, Scenode.Layer, IsTrigger);

    /// <summary>
    /// Both go together, because a new radius can raise the least height.
    /// </summary>
    protected override void Reshape() => ((CapsuleCollider?)GetColliderAllowNull())?.SetHeightAndRadius(WorldSize.Height, WorldSize.Radius);
}
