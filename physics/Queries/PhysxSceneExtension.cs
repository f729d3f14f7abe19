using ZPhysx.Easy;
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx;

/// <summary>
/// Questions to a scene in the words of the game, in three forms: about all colliders, those of static actors, and the
/// others. Without a scene nothing is found.
/// </summary>
public static partial class PhysxSceneExtension
{
    public static Collider? GetCollider(this in RaycastHit hit, PhysxScene? scene) => scene.MakeCollider(hit.ColliderId);
    public static NonAlloc.Collider GetValueCollider(this in RaycastHit hit, PhysxScene scene) => scene.MakeValueCollider(hit.ColliderId);
    public static NonAlloc.RigidActor GetValueRigidActor(this in RaycastHit hit, PhysxScene scene) => hit.GetValueCollider(scene).GetRigidActor();

    /// <summary>The one object that stands for the collider, made if nobody holds it.</summary>
    public static Collider? MakeCollider(this PhysxScene? scene, ulong colliderId)
    {
        if (scene == null || colliderId == 0)
            return null;
        if (scene.TryGetCached(colliderId, out Collider? known))
            return known;
        return (ColliderType)collider_get_type(new(scene.Handle, colliderId)) switch
        {
            ColliderType.Box => new BoxCollider(scene, colliderId),
            ColliderType.Capsule => new CapsuleCollider(scene, colliderId),
            ColliderType.Sphere => new SphereCollider(scene, colliderId),
            ColliderType.ConvexMesh => new ConvexCollider(scene, colliderId),
            ColliderType.TriangleMesh => new TriangleMeshCollider(scene, colliderId),
            _ => null,
        };
    }

    /// <summary>The one object that stands for the actor, made if nobody holds it.</summary>
    public static RigidActor? MakeRigidActor(this PhysxScene? scene, ulong rigidActorId)
    {
        if (scene == null || rigidActorId == 0)
            return null;
        if (scene.TryGetCached(rigidActorId, out RigidActor? known))
            return known;
        return rigidactor_is_static(new(scene.Handle, rigidActorId)) ? new RigidStatic(scene, rigidActorId) : new RigidBody(scene, rigidActorId);
    }

    public static NonAlloc.Collider MakeValueCollider(this PhysxScene scene, ulong colliderId) => new(scene.NativeScene, colliderId);
    public static NonAlloc.RigidActor MakeValueRigidActor(this PhysxScene scene, ulong rigidActorId) => new(scene.NativeScene, rigidActorId);
    public static ulong GetColliderUserData(this PhysxScene scene, ulong colliderId) => collider_get_userdata(new(scene.Handle, colliderId));
    public static ulong GetRigidActorUserData(this PhysxScene scene, ulong rigidActorId) => rigidactor_get_userdatga(new(scene.Handle, rigidActorId));

    static SceneQueryFlag Flag(bool queryTrigger) => queryTrigger ? SceneQueryFlag.QueryTrigger : SceneQueryFlag.None;

    static QueryCastInfo Cast(Vector3 from, Vector3 direction, QueryMask mask, float maxDistance, SceneQueryFlag flag) =>
        new() { Mask = mask, OriginPos = from, Dir = direction, MaxDistance = maxDistance, QueryFlag = flag };

    /// <summary>How a capsule lies between the centres of its caps; false when they are one, which leaves a sphere.</summary>
    static bool Lies(Vector3 upperCenter, Vector3 lowerCenter, float radius, out float height, out Quaternion rotation)
    {
        var axis = upperCenter - lowerCenter;
        var length = axis.Length;
        (height, rotation) = (2 * radius + length, Quaternion.Identity);
        if (length < float.Epsilon)
            return false;
        rotation = Quaternion.FromToRotation(Vector3.Right, axis / length);
        return true;
    }
}
