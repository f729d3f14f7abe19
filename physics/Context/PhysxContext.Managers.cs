/*
 * Connects objects in the scene with the managers that look after them. Each manager type has a
 * fixed index into one array, and its id is that index plus an offset drawn anew for each scene.
 * Objects carry the id in the upper half of their user data, so the scene's callbacks can find the
 * manager and pass on removals and trigger events, if it implements the interface for them.
 */
using ZPhysx.NonAlloc;
using PhysxScene = ZPhysx.Easy.PhysxScene;

namespace ZPhysx.Velt;

public static partial class PhysxContext
{
    /// <summary>
    /// May hold empty slots, as a type gets its index when it is first asked about, not when it is
    /// added.
    /// </summary>
    static IPhysxManager?[] physxManagers_ = new IPhysxManager?[4];
    static int nextTypeIndex_;

    // Never 0 once there is a scene, so that no manager has the id 0.
    static uint managerIdOffset_;

    static ReadOnlySpan<IPhysxManager?> Managers => physxManagers_;

    public static void AddManager<T>() where T : class, IPhysxManager, new()
    {
        var index = ManagerTypeHelper<T>.TypeIndex;
        if (index >= physxManagers_.Length)
            Array.Resize(ref physxManagers_, index + 1);
        // Adding a type again keeps the manager that is there, with its state.
        physxManagers_[index] ??= new T();
    }

    public static T? GetManager<T>() where T : class, IPhysxManager =>
        ManagerTypeHelper<T>.TypeIndex is var index && index < physxManagers_.Length ? physxManagers_[index] as T : null;

    /// <summary>
    /// Valid only for the current scene. With offset 100 and index 2 the id is 102, and
    /// GetObjectManager takes 100 off again; an id below the offset wraps to a huge number and
    /// fails the range check.
    /// </summary>
    public static uint GetManagerId<T>() where T : IPhysxManager => managerIdOffset_ + (uint)ManagerTypeHelper<T>.TypeIndex;

    /// <summary>Whom an object belongs to, by its user data.</summary>
    public static IPhysxManager? GetObjectManager(ulong objUserdata) =>
        objUserdata != 0 && (uint)(objUserdata >> 32) - managerIdOffset_ is var index && index < physxManagers_.Length ? physxManagers_[index] : null;

    static void ColliderRemoved(PhysxScene scene, NonAlloc.Collider collider)
    {
        // Only these two types refer to a mesh; the others leave the default handle.
        var mesh = collider.GetColliderType() switch
        {
            ColliderType.TriangleMesh => collider.AsTriangleMesh().GetMeshHandle(),
            ColliderType.ConvexMesh => collider.AsConvex().GetMeshHandle(),
            _ => default,
        };
        // A mesh without an owner has nobody else to release it, so it is queued here and goes
        // with a later ProcessDispose.
        if (mesh.IsValid() && !mesh.HasOwner())
            DefaultMeshCollection.DelayDispose(mesh);
        (GetObjectManager(collider.GetUserData()) as ISceneObjectRemoveProcessor)?.OnColliderRemove(scene, collider);
    }

    static void RigidBodyRemoved(PhysxScene scene, NonAlloc.RigidActor actor) =>
        (GetObjectManager(actor.GetUserData()) as ISceneObjectRemoveProcessor)?.OnRigidActorRemove(scene, actor);

    // A trigger on a body that moves belongs to the owner of the body, whoever made the collider.
    static void TriggerEntered(PhysxScene scene, NonAlloc.Collider trigger, NonAlloc.Collider other)
    {
        var actor = trigger.GetRigidActor();
        if (actor.IsStatic)
            (GetObjectManager(trigger.GetUserData()) as ITriggerProcessor)?.ProcessTriggerEnter(scene, trigger, other);
        else
            (GetObjectManager(actor.GetUserData()) as ITriggerProcessor)?.ProcessTriggerEnter(scene, actor, other);
    }

    static void TriggerLeft(PhysxScene scene, NonAlloc.Collider trigger, NonAlloc.Collider other)
    {
        // The choice must match that of TriggerEntered, or the exit would reach another manager
        // than the entry.
        var actor = trigger.GetRigidActor();
        if (actor.IsStatic)
            (GetObjectManager(trigger.GetUserData()) as ITriggerProcessor)?.ProcessTriggerExit(scene, trigger, other);
        else
            (GetObjectManager(actor.GetUserData()) as ITriggerProcessor)?.ProcessTriggerExit(scene, actor, other);
    }

    static class ManagerTypeHelper<T>
    {
        /// <summary>
        /// The runtime keeps one such field for each T, so the counter moves once per manager type
        /// and the index holds until the program ends.
        /// </summary>
        public static readonly int TypeIndex = nextTypeIndex_++;
    }
}
