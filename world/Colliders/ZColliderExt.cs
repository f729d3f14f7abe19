/*
 * Holds a box collider's handle and its resting size in the entity's ZCheckColliderComponent, and
 * resizes or switches the collider through it. SetCheckCollider has to come first: until a valid
 * handle is stored, the others change nothing and IsCheckColliderOfEntity says no.
 */
using Orvex.Physx;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>The box around a dodging player, which grows with the way of the dodge.</summary>
public static class ZColliderExt
{
    static NodeColliderPhysxManager? Nodes => PhysxContext.GetManager<NodeColliderPhysxManager>();

    public static void SetCheckCollider(this ZEntity ent, NodeColliderHandle colliderHandle, Vector3 checkSize)
    {
        if (ent.PureComponents.Has<ZCheckColliderComponent>())
            ent.PureComponents.Get<ZCheckColliderComponent>() = new() { Inited = true, CheckSize = checkSize, CheckCollider = colliderHandle };
    }

    /// <param name="len">the way since the dodge began, negative to the back</param>
    public static void UpdateCheckCollider(this ZEntity ent, float len)
    {
        if (!TryGet(ent, out var check))
            return;
        // Starts from the stored size each time, so calls do not add up. With a size of (1, 2, 1),
        // len 3 gives centre z 1.5 and depth 4, from -0.5 to 3.5; len -3 gives -3.5 to 0.5.
        var size = check.CheckSize;
        Nodes?.ShapeChange(check.CheckCollider, NodeShapeInfo.Box(new(0, size.Y * 0.5f, len * 0.5f), new(size.X, size.Y, size.Z + MathF.Abs(len))), ShapeFieldMask.BoxSize | ShapeFieldMask.Center);
    }

    public static void SetCheckColliderEnabled(this ZEntity ent, bool enabled)
    {
        if (TryGet(ent, out var check) && Nodes?.GetCollider(check.CheckCollider) is { } collider)
            collider.Enabled = enabled;
    }

    public static bool IsCheckColliderOfEntity(Collider? collider, ZEntity ent) =>
        collider != null && collider.IsManagedBy<NodeColliderPhysxManager>(out var nodes) && TryGet(ent, out var check) && nodes!.GetColliderHandle(collider).Equals(check.CheckCollider);

    static bool TryGet(ZEntity ent, out ZCheckColliderComponent check)
    {
        // The caller gets a copy, so changing it leaves the entity's component as it was.
        check = ent.PureComponents.Has<ZCheckColliderComponent>() ? ent.PureComponents.Get<ZCheckColliderComponent>() : default;
        return check.Inited && check.CheckCollider.IsValid;
    }
}
