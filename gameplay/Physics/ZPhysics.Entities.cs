/*
 * Answers questions about entities with the scene's casts: whether the way between two of them is
 * blocked, where a look meets a ball-shaped one, and what lies under a point of the screen. The
 * two screen checks turn the point into a camera ray, take at most three hits through
 * GetRaycastCollider and send events for what they recognise. Without a main camera they send
 * nothing.
 */
using DAraz.Pool.Collections;
using Orvex.Utility;
using Orvex.ZUi;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using Zproto;

namespace Orvex.ZGame;

public static partial class ZPhysics
{
    /// <summary>Whether something stands between two entities; false when they touch each other.</summary>
    public static bool CheckCollide(ZEntity host, ZEntity target, QueryMask layerMask)
    {
        Vector3 from = host.GetLocalAttrVirtualPos(), to = target.GetLocalAttrVirtualPos();
        var radius = host.Model?.ModelGoComp is { } body ? body.Radius * body.Scale.Y : 0;
        // The host's radius stands for the target's as well. At 5 m with a radius of 0.5 the gap
        // is 4; the ball starts 0.5 behind the host and travels 4.5, so its front stops at 4.5,
        // where the target begins.
        var gap = Vector3.Distance(from, to) - 2 * radius;
        if (gap <= 0)
            return false;
        // Only after the gap is known: a host without a model is measured as a point but still
        // swept as a ball with the default radius.
        radius = RadiusOr(radius);
        var direction = (to - from).Normalized;
        return Scene.SphereCast(from - direction * radius, direction, layerMask, gap + radius, PhysxExt.DefaultQueryTrigger, radius, out _);
    }

    /// <summary>Where somebody who looks that way sees a ball-shaped entity; whoever is inside it sees it from outside.</summary>
    public static bool TryGetSphereSurfaceHitInfo(ZEntity? sphereEntity, Vector3 pos, Quaternion rot, float maxDistance, out RaycastHit hitInfo)
    {
        hitInfo = default;
        return ZColliderMgr.Instance.TryGetCollider(sphereEntity, out var collider) && collider is SphereCollider { IsTrigger: false } sphere
            && TryGetSurface(sphere, pos, rot * Vector3.Forward, maxDistance, out hitInfo);
    }

    /// <summary>
    /// Compares squares to learn whether pos is outside the ball. From inside, a point one diameter
    /// ahead can't be within the ball, so the ray runs back from there: at the centre of a ball of
    /// radius 2 it starts 4 ahead and meets the surface 2 ahead. In that case maxDistance plays no
    /// part, and the hit's distance counts from the far point.
    /// </summary>
    public static bool TryGetSurface(SphereCollider sphere, Vector3 pos, Vector3 forward, float maxDistance, out RaycastHit hitInfo)
    {
        var width = 2 * sphere.Radius;
        return (sphere.GlobalPosition - pos).SquaredLength > width * width / 4
            ? sphere.Raycast(pos, forward, maxDistance, out hitInfo)
            : sphere.Raycast(pos + forward * width, -forward, width, out hitInfo);
    }

    /// <summary>Tells the scripts which players are at a place of the screen.</summary>
    public static void CheckIsGamer(Vector3 pos)
    {
        const string found = "ON_IDCARD_INFO";
        const int most = 3;
        if (Camera.Main is not { } camera || !camera)
            return;
        var ray = camera.ScreenToRay(pos);
        Span<RaycastHit> hits = stackalloc RaycastHit[most];
        var count = GetRaycastCollider(ray.Origin, ray.Direction, ZLayerUtils.LAYER_MASK_CHARACTER, ZModelLodManager.Instance.ModelCullDistance, hits);
        if (count == 0)
        {
            // No hit at all sends the event without a list, whereas hits without a player among
            // them send an empty one.
            CallLuaBridge.SendEvent(found);
            return;
        }
        var uuids = ZList<long>.Rent();
        foreach (ref readonly var hit in hits[..count])
            if (PhysxExt.GetCollider(hit) is { } collider && ZColliderMgr.Instance.TryGetUuidByCollider(collider, out var uuid)
                && ZEntityMgr.Instance.GetEntity(uuid) is { EntType: EEntityType.EntChar })
                uuids.Add(uuid);
        CallLuaBridge.SendEvent(found, uuids);
        // The list goes back to the pool here, so a receiver may use it only until SendEvent
        // returns.
        ZList.Return(ref uuids!);
    }

    /// <summary>Tells the models of the stage behind a screen that they are touched.</summary>
    public static void CheckIsVirtEntity(ZTouch touch)
    {
        const int most = 3;
        if (touch.IsOverUI || Camera.Main is not { } camera || !camera)
            return;
        var ray = camera.ScreenToRay(new(touch.Position.X, touch.Position.Y, 0));
        Span<RaycastHit> hits = stackalloc RaycastHit[most];
        foreach (ref readonly var hit in hits[..GetRaycastCollider(ray.Origin, ray.Direction, ZLayerUtils.LAYER_MASK_UNREALSCENE, float.MaxValue, hits)])
        {
            // Whatever else stands there hides those behind it.
            if (PhysxExt.GetTransform(hit)?.Scenode.GetComponent<ZUnrealSceneModelTouchBase>() is not { } touched)
                return;
            touched.SendEvent();
        }
    }
}
