/*
 * Turns the model table's shapes into physics colliders once an entity's body is there.
 * InitCollider picks one of three ways: a body part entity gets capsules on its bones, a human,
 * generic or NPC model gets one collider for the whole body (plus a dodge box for the player), and
 * a simple model keeps the proxies its scene object brought. Add makes the node colliders; their
 * handles end up in ZNodeColliderComponent and the proxies in ZSimpleColliderComponent, from where
 * the rest of the manager reads and releases them.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Orvex.Physx;
using VeltEngine;
using ZPhysx.Easy;
using ZPhysx.Velt;
using Zproto;

namespace Orvex.ZGame;

partial class ZColliderMgr
{
    const int AlongX = 0, AlongY = 1, AlongZ = 2;

    /// <summary>The body of an entity has come.</summary>
    public void InitCollider(ZEntity entity, ModelGoCompBase goCompBase)
    {
        // The flags may have been set before the body came, so new colliders start off if anybody
        // wants them off.
        var isEnabled = entity.GetAttr<int>(EAttrLocalType.EEntityPhysicsDisableFlags) == 0;
        var isKnown = ModelTableBase.Rows.TryGetValue(entity.ModelId, out var row);
        if (entity.IsBodyPart)
        {
            if (isKnown)
                initBodyPartCollide(entity, isEnabled, goCompBase, row!);
            return;
        }
        switch (entity.Model!.ModelType)
        {
            case EModelType.EHuman or EModelType.EGeneric or EModelType.ENpc or EModelType.EWpNpc:
                var isTrigger = entity is { EntType: EEntityType.EntNpc, SourceType: EEntitySourceType.EntitySourceClient };
                if (isKnown && entity.EntType is EEntityType.EntMonster or EEntityType.EntNpc or EEntityType.EntSceneObject or EEntityType.EntChar
                    or EEntityType.EntCollection or EEntityType.EntVehicle)
                    initCommonCollide(entity, isEnabled, goCompBase, row!, isTrigger);
                break;
            case EModelType.ESimple or EModelType.EHouseItem:
                // Needs no table row: the shapes come with the scene object.
                initSimpleCollide(entity, goCompBase, isEnabled);
                break;
        }
    }

    void initCommonCollide(ZEntity entity, bool isEnabled, ModelGoCompBase body, ModelTableBase row, bool isTrigger)
    {
        if (HolderOf<ZNodeColliderComponent>(entity) is not { } holder)
        {
            ZDebug.LogError("entity with type {0} has no ZNodeColliderComponent", entity.GetType());
            return;
        }
        RemoveColliderProxy((body as ModelGoComp)?.UGo);
        ref var held = ref holder.Get<ZNodeColliderComponent>();
        var data = row.GoData;
        // A cylinder row holds height, then radius: {1.8, 0.4} gives a capsule centred at 0.9, so
        // it stands on the body's origin. A cube row holds depth, width, height: {3, 1, 2} gives
        // size (1, 2, 3) centred at 1. Shorter rows get a default shape around the origin; other
        // types get no collider.
        var collider = (ECollideType)row.GoType switch
        {
            ECollideType.CollideCylinder => Add<CapsuleCollider>(entity, body, "", isTrigger,
                data.Length > 1 ? NodeShapeInfo.Capsule(new(0, data[0] * 0.5f, 0), data[1], data[0], AlongY) : NodeShapeInfo.Capsule(default, 0.5f, 1.0001f, AlongY)),
            ECollideType.CollideCube => Add<BoxCollider>(entity, body, "", isTrigger,
                data.Length > 2 ? NodeShapeInfo.Box(new(0, data[2] * 0.5f, 0), new(data[1], data[2], data[0])) : NodeShapeInfo.Box(default, Vector3.One)),
            _ => default,
        };
        if (collider.IsValid)
        {
            Nodes!.GetCollider(collider)!.Enabled = isEnabled;
            addCommonCollide(ref held, collider);
        }
        if (entity.IsPlayer)
            initPlayerDodgeCollider(entity, body, row, ref held);
    }

    /// <summary>The box that hits have to miss while the player dodges.</summary>
    static void initPlayerDodgeCollider(ZEntity player, ModelGoCompBase body, ModelTableBase row, ref ZNodeColliderComponent held)
    {
        // Row data {1.8, 0.4} gives a box 0.8 wide and deep and 1.8 high, centred at 0.9.
        var (size, center) = row.GoData is { Length: > 1 } data ? (new Vector3(2 * data[1], data[0], 2 * data[1]), new Vector3(0, data[0] * 0.5f, 0)) : (Vector3.One, default);
        var collider = Add<BoxCollider>(player, body, "", false, NodeShapeInfo.Box(center, size));
        if (!collider.IsValid)
            return;
        // Off until SetCheckColliderEnabled turns it on. It joins the component after the body's
        // own collider, so TryGetCollider still yields that one first, and release and layer
        // changes reach both.
        Nodes!.GetCollider(collider)!.Enabled = false;
        player.SetCheckCollider(collider, size);
        addCommonCollide(ref held, collider);
    }

    static void initBodyPartCollide(ZEntity entity, bool isEnabled, ModelGoCompBase body, ModelTableBase row)
    {
        if (HolderOf<ZNodeColliderComponent>(entity) is not { } holder)
            return;
        RemoveColliderProxy((body as ModelGoComp)?.UGo);
        var parts = ZDictionary<int, ZList<NodeColliderHandle>>.Rent(Capacity);
        for (var i = 0; i < row.BodyParts.Length; i++)
        {
            var partId = row.BodyParts[i];
            // Tested before any collider is made, so the first entry keeps its colliders and none
            // is made without an owner.
            if (parts.ContainsKey(partId))
            {
                ZDebug.LogError("model {0} lists the body part {1} twice", row.ModelID, partId);
                continue;
            }
            if (!BodyPartsTableBase.Rows.TryGetValue(partId, out var part))
                continue;
            var colliders = ZList<NodeColliderHandle>.Rent(Capacity);
            addPart(entity, isEnabled, body, part, colliders);
            // A part without colliders is left out, which lets the queries take part[0] without a
            // count.
            if (colliders.Count > 0)
                parts.Add(partId, colliders);
            else
                ZList.Return(ref colliders!);
        }
        // Writes over whatever the component held, so UnInitCollider has to release an earlier
        // body first.
        ref var held = ref holder.Get<ZNodeColliderComponent>();
        if (parts.Count > 0)
            (held.Type, held.ColliderCollection) = (CollideType.Part, parts);
        else
            ZDictionary<int, ZList<NodeColliderHandle>>.Return(ref parts!);
    }

    /// <summary>The first collider of a part stands for it when somebody aims.</summary>
    static void addPart(ZEntity entity, bool isEnabled, ModelGoCompBase body, BodyPartsTableBase part, ZList<NodeColliderHandle> colliders)
    {
        for (var i = 0; i < part.Bone.Length; i++)
        {
            // The table's arrays run in parallel by bone. When one is too short the loop ends, but
            // colliders made so far stay in the list.
            if (i >= part.Height.Length || i >= part.Radius.Length || i >= part.Offset.Length || i >= part.Direction.Length)
            {
                ZDebug.LogError("BodyPartsTableBase Id = {0}.Count not equation", part.Id);
                return;
            }
            var bone = part.Bone[i];
            if (body.ModelScenode?.HasBoneTransform(bone) != true)
                continue;
            var direction = part.Direction[i];
            // (90, 0, 0) lays the capsule along X and (0, 0, 90) along Z; anything else leaves it
            // along Y.
            var axis = Mathf.Approximately(direction.X, 90) ? AlongX : Mathf.Approximately(direction.Z, 90) ? AlongZ : AlongY;
            var collider = Add<CapsuleCollider>(entity, body, bone, false, NodeShapeInfo.Capsule(part.Offset[i], part.Radius[i], part.Height[i], axis), part.Id);
            if (!collider.IsValid)
                continue;
            Nodes!.GetCollider(collider)!.Enabled = isEnabled;
            colliders.Add(collider);
            // The index counts the table's bones, not the list, which lacks bones the model does
            // not have. So the collider just added is the one to move to the front: with index 2
            // and bone 1 missing, [c0, c2] becomes [c2, c0].
            if (i != 0 && i == part.IsLockColliderIdx)
                (colliders[0], colliders[colliders.Count - 1]) = (colliders[colliders.Count - 1], colliders[0]);
        }
    }

    void initSimpleCollide(ZEntity entity, ModelGoCompBase body, bool isEnabled)
    {
        if ((body as ModelGoComp)?.UGo?.GetComponent<ZModelCollideCollect>() is not { } collection || HolderOf<ZSimpleColliderComponent>(entity) is not { } holder)
            return;
        ref var held = ref holder.Get<ZSimpleColliderComponent>();
        foreach (var proxy in collection.ColliderList)
        {
            if (!proxy)
                continue;
            proxy.Enabled = isEnabled;
            addSimpleCollide(ref held, proxy);
            // TryGetUuidByCollider finds the owner of a proxy through this entry; Release takes it
            // out again.
            proxyId2UuidDict_[proxy.InstanceId] = entity.Uuid;
        }
    }

    /// <param name="bone">what it follows; empty for the whole body</param>
    static NodeColliderHandle Add<T>(ZEntity entity, ModelGoCompBase body, string bone, bool isTrigger, NodeShapeInfo shape, int? partId = null) where T : Collider
    {
        // Without a physics scene the handle is invalid, which each caller tests before going on.
        if (Nodes is not { } nodes)
            return default;
        // Starts at the body's pose; a bone that is found puts its own world pose in place of it
        // before the collider is made.
        var node = (body.Position, body.Rotation, body.Scale);
        if (bone.Length > 0 && body is ModelGoComp go && go.TryGetAnyTransform(bone, out var transform))
        {
            RemoveColliderProxy(transform!.Scenode);
            node = (transform.Position, transform.Rotation, transform.LossyScale);
        }
        var collider = nodes.GetColliderHandle(nodes.AddCollider<T>(node, body.Layer, isTrigger, shape, entity.Uuid, partId));
        body.TryBindTransform(bone, ref nodes.GetTransformBinder(collider));
        return collider;
    }

    /// <summary>
    /// Keeps a lone collider in SingleCollider and rents a list only for the second, moving the
    /// first into it. From then on the list alone holds the handles, so Release has one place to
    /// look.
    /// </summary>
    static void addCommonCollide(ref ZNodeColliderComponent held, NodeColliderHandle collider)
    {
        if (held.Type == CollideType.None)
        {
            (held.Type, held.SingleCollider) = (CollideType.Common, collider);
            return;
        }
        if (held.ColliderCollection is not ZList<NodeColliderHandle> list)
        {
            held.ColliderCollection = list = ZList<NodeColliderHandle>.Rent(Capacity);
            list.Add(held.SingleCollider);
            held.SingleCollider = default;
        }
        list.Add(collider);
    }

    /// <summary>
    /// The same field is null, one proxy or a list of them; the second proxy brings the list.
    /// SimpleColliderEnumerator reads these three forms.
    /// </summary>
    static void addSimpleCollide(ref ZSimpleColliderComponent held, ColliderProxy proxy)
    {
        switch (held.ColliderCollection)
        {
            case null:
                held.ColliderCollection = proxy;
                break;
            case ZList<ColliderProxy> list:
                list.Add(proxy);
                break;
            case ColliderProxy first:
                var both = ZList<ColliderProxy>.Rent(Capacity);
                both.Add(first);
                both.Add(proxy);
                held.ColliderCollection = both;
                break;
        }
    }

    /// <summary>The new collider takes the place of one that the template brought.</summary>
    static void RemoveColliderProxy(Scenode? go)
    {
        if (go?.GetComponent<ColliderProxy>() is { } proxy)
            VeltObject.Destroy(proxy);
    }
}
