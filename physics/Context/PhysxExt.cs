/*
 * Leads from physics objects back to the game's: from a hit or collider to its transform, proxy,
 * tag and layer, and from transforms to the colliders that must follow them. Most lookups hand an
 * object's user data to the ScenodePhysxManager, which knows what is attached to it. Without a
 * manager they find nothing and yield null or 0 instead of throwing. Hits are resolved against
 * PhysxContext.DefaultScene, so a hit from another scene doesn't belong here.
 */
using DAraz;
using Orvex;
using VeltEngine;
using VeltEngine.Physics;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace ZPhysx;

/// <summary>The scene of the game in the words of scene objects: layers, tags, transforms.</summary>
public static partial class PhysxExt
{
    /// <summary>For all questions that don't say it themselves.</summary>
    public static readonly bool DefaultQueryTrigger = PhysicsSettings.QueriesHitTriggers;

    /// <summary>
    /// Asked for at each use and not kept, so callers have to expect null every time.
    /// </summary>
    static ScenodePhysxManager? Manager => PhysxContext.GetManager<ScenodePhysxManager>();

    public static Collider? GetCollider(in RaycastHit hit) => PhysxContext.DefaultScene.MakeCollider(hit.ColliderId);
    /// <summary>
    /// Reads the query group alone; SetLayer writes the same number to both groups, so for layers
    /// set there it doesn't matter which one is read.
    /// </summary>
    public static int GetColliderLayer(in RaycastHit hit) => ValueCollider(hit).QueryGroup;
    public static NonAlloc.Collider AsValueCollider(Collider collider) => collider.GetValueCollider();

    /// <summary>Of the body that was hit, else of the collider; null when no scene object stands behind it.</summary>
    public static Transform? GetTransform(in RaycastHit hit)
    {
        var collider = ValueCollider(hit);
        // A hit may be older than the end of its collider. This has to come before GetRigidActor,
        // which throws for a collider that is gone.
        if (!collider.IsValid())
            return null;
        var actor = collider.GetRigidActor();
        Transform? found = null;
        // A moving body with an attached transform answers for all its colliders. A static actor
        // is not asked at all, and a moving one without a transform falls through, so in both
        // cases the collider's own user data decides.
        if (actor.IsStatic || Manager?.TryGetAttachedTransform(actor.GetUserData(), out found) != true)
            Manager?.TryGetAttachedTransform(collider.GetUserData(), out found);
        return found;
    }

    public static Transform? GetTransform(SceneObject sceneObject)
    {
        Transform? found = null;
        Manager?.TryGetAttachedTransform(sceneObject, out found);
        return found;
    }

    /// <summary>The nearest body at or above the scene object.</summary>
    public static RigidBodyProxy? GetRigidBodyProxy(Transform transform) => transform.Scenode.GetComponentInParent<RigidBodyProxy>(true);

    /// <summary>
    /// The manager comes from the caller, who may pass null and then gets null back.
    /// </summary>
    public static ColliderProxy? GetProxy(ScenodePhysxManager? gManager, Collider collider)
    {
        ColliderProxy? found = null;
        gManager?.TryGetAttachedProxy(collider.GetUserData(), out found);
        return found;
    }

    public static RigidBodyProxy? GetProxy(ScenodePhysxManager? gManager, RigidBody actor)
    {
        RigidBodyProxy? found = null;
        gManager?.TryGetAttachedProxy(actor.GetUserData(), out found);
        return found;
    }

    /// <summary>0 when there is none.</summary>
    public static int GetColliderProxyId(in RaycastHit hit) => GetCollider(hit) is { } collider ? GetProxyId(collider) : 0;
    /// <summary>
    /// 0 stands both for a missing manager and for a collider without a proxy.
    /// </summary>
    public static int GetProxyId(Collider collider) => GetProxy(Manager, collider)?.InstanceId ?? 0;

    /// <summary>
    /// The scene object's tag wins. The tag that SetTag stored under the actor's ObjectId counts
    /// only when no transform is found, so SetTag doesn't change the answer for a collider that has
    /// a tagged scene object.
    /// </summary>
    public static string GetTag(Collider collider) => GetTransform(collider)?.Scenode.Tag ?? PhysxContext.GetTag(collider.GetValueCollider().GetRigidActor().ObjectId);
    public static bool CompareTag(Collider collider, string tag) => GetTag(collider) == tag;
    public static void SetTag(RigidActor rigidActor, string tag) => PhysxContext.SetTag(rigidActor.ObjectId, tag);
    public static void UnsetTag(RigidActor rigidActor) => PhysxContext.UnsetTag(rigidActor.ObjectId);

    /// <summary>
    /// Queries and simulation get the same group. The layer has to lie between 0 and 65535 to
    /// survive the cast.
    /// </summary>
    public static void SetLayer(Collider collider, int layer) => collider.SetGroups((ushort)layer, (ushort)layer);
    public static int GetLayer(Collider collider) => collider.QueryGroup;
    public static void SyncLayerToPhysics(Transform transform, int layer) => Manager?.SyncLayer(transform, layer);
    public static bool GetIgnoreLayerCollision(int simulationGroupA, int simulationGroupB) => PhysicsSettings.GetIgnoreLayerCollision(simulationGroupA, simulationGroupB);

    /// <summary>Tells the colliders of a scene object and of all below it.</summary>
    public static void NotifyTransformChangeToColliders(Transform transform, TransformParts parts)
    {
        if (Manager is not { } manager)
            return;
        // The parent is told before its children, and the recursion goes as deep as the hierarchy
        // does.
        manager.NotifyTransformChangeToCollidersInternal(transform, parts);
        for (var i = 0; i < transform.ChildCount; i++)
            NotifyTransformChangeToColliders(transform.GetChild(i), parts);
    }

    /// <summary>A mesh that nobody wants any more goes when no collider uses it.</summary>
    public static void DelayDispose(MeshBase mesh)
    {
        // Validity is asked first, as the owner can only be read from a living mesh. Both refusals
        // are just logged, so the caller doesn't learn of them.
        if (!mesh.IsValid())
            ZDebug.LogError("mesh has been disposed");
        else if (mesh.GetOwnerHandle() != 0)
            ZDebug.LogError("Mesh is not owned by MeshCollection");
        else
            PhysxContext.DefaultMeshCollection.DelayDispose(mesh.Handle);
    }

    /// <summary>
    /// Builds the value from the scene and the id alone, without asking whether the collider
    /// exists; that is left to the callers.
    /// </summary>
    static NonAlloc.Collider ValueCollider(in RaycastHit hit) => new(PhysxContext.DefaultScene?.NativeScene ?? default, hit.ColliderId);
}
