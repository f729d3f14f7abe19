/*
 * Answers which colliders an entity has, and which entity or part a collider belongs to. From the
 * entity the way goes through HolderOf to the component on its model; from a collider it goes
 * through the physics manager that runs it, node or scenode. Only SetColliderNodeCenter changes a
 * shape. Enumerators must not be kept past UnInitCollider, which gives the lists they walk back to
 * the pool.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz.Pool.Collections;
using Orvex.Physx;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace Orvex.ZGame;

partial class ZColliderMgr
{
    /// <summary>The collider of the whole body, if it has one.</summary>
    public bool TryGetCollider(ZEntity? entity, [NotNullWhen(true)] out Collider? collider)
    {
        collider = null;
        // The simple component decides by its mere presence: if it holds no proxy the answer is
        // null and the common colliders are not tried.
        if (TryGetSimpleColliders(entity, out var proxies))
            collider = proxies.MoveNext() ? proxies.Current.Collider : null;
        else if (TryGetCommonColliderList(entity, out var colliders) && colliders.MoveNext())
            collider = colliders.Current;
        return collider != null;
    }

    public bool TryGetSimpleColliders(ZEntity? entity, out SimpleColliderEnumerator enumerator)
    {
        var holder = HolderOf<ZSimpleColliderComponent>(entity);
        enumerator = holder == null ? default : new(holder.Get<ZSimpleColliderComponent>());
        return holder != null;
    }

    public bool TryGetCommonColliderList(ZEntity? entity, out CommonColliderEnumerator enumerator)
    {
        enumerator = default;
        // Bodies made of parts and those without a collider yet have another Type and are turned
        // down.
        if (HolderOf<ZNodeColliderComponent>(entity) is not { } holder || holder.Get<ZNodeColliderComponent>() is not { Type: CollideType.Common } held)
            return false;
        enumerator = new(held);
        return true;
    }

    /// <summary>The collider that stands for a part of the body.</summary>
    public bool TryGetPartCollider(ZEntity entity, int partId, [NotNullWhen(true)] out Collider? collider)
    {
        // Each stored part has at least one collider, as initBodyPartCollide leaves empty ones
        // out, and addPart puts the one for aiming first.
        collider = PartsOf(entity) is { } parts && parts.TryGetValue(partId, out var part) ? Nodes?.GetCollider(part[0]) : null;
        return collider is { IsValid: true };
    }

    public bool TryGetPartColliders(ZEntity entity, out PartColliderEnumerator enumerator)
    {
        var parts = PartsOf(entity);
        enumerator = parts == null ? default : new(parts);
        return parts != null;
    }

    public bool TryGetUuidByCollider(Collider collider, out long uuid)
    {
        uuid = 0;
        // A proxy is found by its instance id, among the entries of initSimpleCollide and
        // InitControllerCollider; a node collider carries the uuid given to it in Add.
        if (!collider.IsManagedBy<NodeColliderPhysxManager>(out var nodes))
            return collider.IsManagedBy<ScenodePhysxManager>(out _) && proxyId2UuidDict_.TryGetValue(PhysxExt.GetProxyId(collider), out uuid);
        uuid = nodes!.GetUuid(nodes.GetColliderHandle(collider));
        return true;
    }

    public bool TryGetPartIdByCollider(Collider collider, out int partId)
    {
        // Null means no part; partId is then 0, so go by the return value.
        var part = collider.IsManagedBy<NodeColliderPhysxManager>(out var nodes) ? nodes!.GetPartId(nodes.GetColliderHandle(collider)) : null;
        partId = part.GetValueOrDefault();
        return part != null;
    }

    /// <summary>Seen from what the collider belongs to.</summary>
    public Vector3 GetColliderNodeCenter(Collider collider)
    {
        // A proxy without a simple shape and a collider of neither manager give the zero vector,
        // just like a true centre at the origin.
        if (collider.IsManagedBy<ScenodePhysxManager>(out var proxies))
            return PhysxExt.GetProxy(proxies, collider) is SimpleShapeColldierProxy proxy && proxy ? proxy.Center : default;
        return collider.IsManagedBy<NodeColliderPhysxManager>(out var nodes) ? nodes!.GetNodeShapeInfo(nodes.GetColliderHandle(collider)).Center : default;
    }

    /// <inheritdoc cref="GetColliderNodeCenter"/>
    public void SetColliderNodeCenter(Collider collider, Vector3 center)
    {
        // For a node collider the mask limits the change to the centre, so the empty size fields
        // of the new shape info are not applied.
        if (collider.IsManagedBy<ScenodePhysxManager>(out var proxies))
        {
            if (PhysxExt.GetProxy(proxies, collider) is SimpleShapeColldierProxy proxy && proxy)
                proxy.Center = center;
        }
        else if (collider.IsManagedBy<NodeColliderPhysxManager>(out var nodes))
            nodes!.ShapeChange(nodes.GetColliderHandle(collider), new() { Center = center }, ShapeFieldMask.Center);
    }

    /// <summary>Whether a place is in one of the entity's parts, or nearer to it than the radius.</summary>
    public bool CheckInCollider(ZEntity entity, Vector3 pos, float radius)
    {
        // Asks only bodies with parts, and passes over colliders that are off. The distance must
        // be less than the radius, so with radius 0 only the bounds count.
        if (TryGetPartColliders(entity, out var parts))
            foreach (var (_, collider) in parts)
                if (collider is { IsValid: true, Enabled: true } && (collider.Bounds.Contains(pos) || Vector3.Distance(collider.ClosestPoint(pos), pos) < radius))
                    return true;
        return false;
    }

    static ZDictionary<int, ZList<NodeColliderHandle>>? PartsOf(ZEntity entity) =>
        HolderOf<ZNodeColliderComponent>(entity)?.Get<ZNodeColliderComponent>().ColliderCollection as ZDictionary<int, ZList<NodeColliderHandle>>;
}
