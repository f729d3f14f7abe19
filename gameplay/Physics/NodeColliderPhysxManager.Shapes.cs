/*
 * Turns a collider's shape and its node's position, rotation and scale into the size and pose that
 * the physics collider gets. Create does this once for a new collider; afterwards ShapeChange and
 * Follow alter the stored values and call Resize or Place only where something differs. They share
 * the small functions at the end, so a formula changed there holds for new and existing colliders
 * alike.
 */
using Orvex.ZGame;
using ZPhysx;
using ZPhysx.Easy;

namespace Orvex.Physx;

public partial class NodeColliderPhysxManager
{
    /// <summary>A capsule is at least this much longer than a sphere.</summary>
    const float CapsuleMinHeight = 0.001f;

    /// <summary>Changes the named fields.</summary>
    public void ShapeChange(NodeColliderHandle handle, NodeShapeInfo shapeInfo, ShapeFieldMask mask)
    {
        if (!IsCurrent(handle))
            return;
        ref var info = ref colliderInfos_[handle.Index];
        ref var shape = ref info.ShapeInfo;
        var before = shape;
        if ((mask & ShapeFieldMask.Center) != 0)
            shape.Center = shapeInfo.Center;
        switch (info.Collider)
        {
            // Radius, Height and CapsuleDirection share memory with BoxSize, so only fields of the
            // collider's own kind may be written: a Radius written for a box would overwrite
            // BoxSize.X.
            case BoxCollider when (mask & ShapeFieldMask.BoxSize) != 0:
                shape.BoxSize = shapeInfo.BoxSize;
                break;
            case SphereCollider when (mask & ShapeFieldMask.Radius) != 0:
                shape.Radius = shapeInfo.Radius;
                break;
            case CapsuleCollider:
                if ((mask & ShapeFieldMask.Radius) != 0)
                    shape.Radius = shapeInfo.Radius;
                if ((mask & ShapeFieldMask.Height) != 0)
                    shape.Height = shapeInfo.Height;
                if ((mask & ShapeFieldMask.CapsuleDirection) != 0)
                    shape.CapsuleDirection = shapeInfo.CapsuleDirection;
                break;
        }
        // BoxSize covers the memory of Radius and Height, so this comparison also finds a change
        // of those: a radius going from 0.5 to 0.6 shows as a different X.
        if (!shape.BoxSize.Equals(before.BoxSize))
            Resize(info);
        if (!shape.Center.Equals(before.Center) || shape.CapsuleDirection != before.CapsuleDirection)
            Place(info);
    }

    public void TransformChange(NodeColliderHandle handle, ref BoneTransformBinder binder)
    {
        if (IsCurrent(handle))
            Follow(ref colliderInfos_[handle.Index], ref binder);
    }

    static void Follow(ref ColliderInfo info, ref BoneTransformBinder binder)
    {
        var (position, rotation, scale) = (binder.Position, binder.Rotation, binder.Scale);
        var isResized = !scale.Equals(info.NodeScale);
        if (!isResized && position.Equals(info.NodePos) && rotation.Equals(info.NodeRot))
            return;
        (info.NodePos, info.NodeRot, info.NodeScale) = (position, rotation, scale);
        if (isResized)
            Resize(info);
        // Needed after a pure change of scale too, since the scale also moves the centre.
        Place(info);
    }

    T? Create<T>(in ColliderInfo info, int layer, bool isTrigger) where T : Collider
    {
        var center = CenterOf(info);
        // T has to be exactly one of these three; a base type such as Collider ends in the
        // exception.
        if (typeof(T) == typeof(BoxCollider))
            return root_.AddBoxCollider(BoxSize(info), center, info.NodeRot, layer, layer, isTrigger) as T;
        if (typeof(T) == typeof(SphereCollider))
            return root_.AddSphereCollider(SphereRadius(info), center, layer, layer, isTrigger) as T;
        if (typeof(T) == typeof(CapsuleCollider))
            return root_.AddCapsuleCollider(CapsuleRadius(info), CapsuleHeight(info), center, info.NodeRot * Axis(info), layer, layer, isTrigger) as T;
        throw new InvalidOperationException("unsupported collider type");
    }

    static void Resize(in ColliderInfo info)
    {
        switch (info.Collider)
        {
            case BoxCollider box:
                box.Size = BoxSize(info);
                break;
            case SphereCollider sphere:
                sphere.Radius = SphereRadius(info);
                break;
            case CapsuleCollider capsule:
                capsule.SetHeightAndRadius(CapsuleHeight(info), CapsuleRadius(info));
                break;
        }
    }

    static void Place(in ColliderInfo info) =>
        info.Collider?.SetLocalPose(CenterOf(info), info.Collider is CapsuleCollider ? info.NodeRot * Axis(info) : info.NodeRot);

    /// <summary>
    /// The scale keeps its sign here, so a mirrored node mirrors the offset. A node at (1, 0, 0)
    /// with scale 2, centre (0, 0.5, 0) and no rotation gives (1, 1, 0).
    /// </summary>
    static Vector3 CenterOf(in ColliderInfo info) => info.NodePos + info.NodeRot * Vector3.Scale(info.NodeScale, info.ShapeInfo.Center);
    static Vector3 BoxSize(in ColliderInfo info) => Vector3.Scale(Size(info), info.ShapeInfo.BoxSize);
    /// <summary>
    /// A sphere cannot be stretched, so the largest axis counts: scale (1, 2, 3) and radius 0.5
    /// give 1.5.
    /// </summary>
    static float SphereRadius(in ColliderInfo info) => Size(info) is var size ? MathF.Max(size.X, MathF.Max(size.Y, size.Z)) * info.ShapeInfo.Radius : 0;
    static float CapsuleRadius(in ColliderInfo info) => MathF.Max(Size(info).X, Size(info).Z) * info.ShapeInfo.Radius;
    /// <summary>
    /// Keeps room for both caps: at scale 1, radius 0.5 and height 0.8 give 1.001, not 0.8.
    /// </summary>
    static float CapsuleHeight(in ColliderInfo info) => MathF.Max(Size(info).Y * info.ShapeInfo.Height, 2 * CapsuleRadius(info) + CapsuleMinHeight);
    /// <summary>
    /// Without the absolute values a mirrored node would yield negative sizes.
    /// </summary>
    static Vector3 Size(in ColliderInfo info) => new(MathF.Abs(info.NodeScale.X), MathF.Abs(info.NodeScale.Y), MathF.Abs(info.NodeScale.Z));

    static Quaternion Axis(in ColliderInfo info) => info.ShapeInfo.CapsuleDirection switch
    {
        0 => CapsuleCollider.IdentityX,
        1 => CapsuleCollider.IdentityY,
        _ => CapsuleCollider.IdentityZ,
    };
}
