/*
 * Ties entities to their colliders from the coming of a body to its going. InitCollider fills the
 * components, the queries and switches read them, and UnInitCollider or Clear releases what they
 * hold. On release, node colliders are removed from the physics manager, while proxies belong to
 * scene objects and are only switched off. The dictionary from proxy id to uuid is shared by
 * simple bodies and movement capsules; UnInitCollider leaves a capsule's entry to
 * UnInitControllerCollider.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Orvex.Physx;
using Orvex.ZGame.Pure;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>Gives bodies the colliders that their tables ask for, switches them on and off, and knows whose a collider is.</summary>
public sealed partial class ZColliderMgr : ZSingleton<ZColliderMgr>, ILifecycle
{
    const int Capacity = 8;

    readonly IPureEntityQuery<ZNodeColliderComponent>? nodeQuery_;
    readonly IPureEntityQuery<ZSimpleColliderComponent>? simpleQuery_;

    /// <summary>Whose a collider of a scene object is.</summary>
    readonly Dictionary<int, long> proxyId2UuidDict_ = [];

    /// <summary>Without a game there are no queries.</summary>
    ZColliderMgr() { }

    public ZColliderMgr(IPureEntityQuery<ZNodeColliderComponent> nodeQuery, IPureEntityQuery<ZSimpleColliderComponent> simpleQuery) =>
        (nodeQuery_, simpleQuery_) = (nodeQuery, simpleQuery);

    /// <summary>Null without a physics scene.</summary>
    static NodeColliderPhysxManager? Nodes => PhysxContext.DefaultScene == null ? null : PhysxContext.GetManager<NodeColliderPhysxManager>();

    public void Init() { }

    public void UnInit() { }

    /// <summary>Knows the capsule through which the player or a vehicle moves.</summary>
    public void InitControllerCollider(ZEntity entity)
    {
        if (entity.CtrlComp?.ControllerColliderPxy is { } capsule)
            proxyId2UuidDict_[capsule.InstanceId] = entity.Uuid;
    }

    /// <summary>
    /// Has to run while the entity still has the same capsule, since the entry is found through it.
    /// </summary>
    public void UnInitControllerCollider(ZEntity entity)
    {
        if (entity.CtrlComp?.ControllerColliderPxy is { } capsule)
            proxyId2UuidDict_.Remove(capsule.InstanceId);
    }

    /// <summary>The body of an entity is gone. What moves it may get another.</summary>
    public void UnInitCollider(ZEntity entity)
    {
        // HolderOf goes through the model, so this has to run before the model is taken from the
        // entity; otherwise nothing is found to release.
        if (HolderOf<ZNodeColliderComponent>(entity) is { } nodes)
        {
            Release(ref nodes.Get<ZNodeColliderComponent>());
            // The invalid default handle makes ZColliderExt treat the player as having no dodge
            // box.
            if (entity.IsPlayer)
                entity.SetCheckCollider(default, default);
        }
        if (HolderOf<ZSimpleColliderComponent>(entity) is { } proxies)
            Release(ref proxies.Get<ZSimpleColliderComponent>());
    }

    /// <summary>Releases the colliders of all bodies, with or without the player's.</summary>
    public void Clear(bool includePlayer)
    {
        if (nodeQuery_ == null || simpleQuery_ == null)
            return;
        // Zero keeps nobody, so a player uuid of 0 has everything released as well.
        var kept = includePlayer ? 0 : ZEntityMgr.Instance.PlayerUuid;
        foreach (var aspect in nodeQuery_)
            if (!IsKept(aspect.Entity))
                Release(ref aspect.Entity.PureComponents.Get<ZNodeColliderComponent>());
        foreach (var aspect in simpleQuery_)
            if (!IsKept(aspect.Entity))
                Release(ref aspect.Entity.PureComponents.Get<ZSimpleColliderComponent>());

        bool IsKept(ZPureEntity owner) => kept != 0 && owner is ZModel model && model.Uuid == kept;
    }

    static void Release(ref ZNodeColliderComponent held)
    {
        switch (held.ColliderCollection)
        {
            case ZList<NodeColliderHandle> list:
                Remove(ref list);
                break;
            case ZDictionary<int, ZList<NodeColliderHandle>> parts:
                foreach (var (_, part) in parts)
                {
                    // A loop variable cannot be passed by ref, hence the copy; the list it points
                    // to is the same.
                    var colliders = part;
                    Remove(ref colliders);
                }
                ZDictionary<int, ZList<NodeColliderHandle>>.Return(ref parts!);
                break;
            default:
                Remove(held.SingleCollider);
                break;
        }
        // Leaves no path from here to collections that the pool may hand to others.
        held = default;
    }

    static void Remove(ref ZList<NodeColliderHandle> colliders)
    {
        foreach (var collider in colliders)
            Remove(collider);
        ZList.Return(ref colliders!);
    }

    static void Remove(NodeColliderHandle collider)
    {
        if (!collider.IsValid || Nodes is not { } nodes)
            return;
        // The binder is looked up by the handle, so this comes before the collider is removed.
        nodes.GetTransformBinder(collider).Unbind();
        nodes.RemoveCollider(collider);
    }

    void Release(ref ZSimpleColliderComponent held)
    {
        foreach (var proxy in new SimpleColliderEnumerator(held))
        {
            // Done for destroyed proxies too, or their ids would stay in the dictionary.
            proxyId2UuidDict_.Remove(proxy.InstanceId);
            // What is only seen going is in nobody's way.
            if (proxy)
                proxy.Enabled = false;
        }
        if (held.ColliderCollection is ZList<ColliderProxy> list)
            ZList.Return(ref list!);
        held = default;
    }

    /// <summary>
    /// Null when the entity, its model or the component is missing, so callers can use Get on the
    /// result without a further test.
    /// </summary>
    static ZPureComponentStorage? HolderOf<T>(ZEntity? entity) where T : struct =>
        entity?.Model?.PureComponents is { } components && components.Has<T>() ? components : null;
}
