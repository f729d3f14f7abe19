/*
 * Helpers for bodies and for poses between a scene object, the world and an actor. The pose
 * methods share GetRelativePosAndRot, which expects a world pose and changes it in place, so a
 * local pose must be brought into the world first. Without an actor the result stays in the world.
 */
using VeltEngine;
using VeltEngine.Physics;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace ZPhysx;

public static partial class PhysxExt
{
    /// <summary>
    /// The cast relies on the first argument: false asks for a body that can move, true for a
    /// static one.
    /// </summary>
    public static RigidBody? CreateRigidBody(PhysxScene scene, Vector3 position, Quaternion rotation, bool isKinematic) =>
        (RigidBody?)scene.CreateRigidActor(false, isKinematic, position, rotation, 0);

    public static void ApplyCollisionDetectMode(RigidBody rigidBody, CollisionDetectionMode mode)
    {
        // Discrete turns both switches off, ContinuousSpeculative turns both on, and other modes
        // set only the first.
        rigidBody.EnabledCCD = mode != CollisionDetectionMode.Discrete;
        rigidBody.EnalbeSpeculativeCCD = mode == CollisionDetectionMode.ContinuousSpeculative;
    }

    /// <summary>Pulls towards the place, less the farther away.</summary>
    public static void AddExplosionForce(RigidBody body, float explosionForce, Vector3 explosionPosition, float explosionRadius, float upwardsModifier, ForceMode mode)
    {
        // The force falls in a straight line: with radius 10 and distance 4 it is 0.6 of the full
        // force, at the edge zero, and beyond it none is added.
        var way = explosionPosition - body.Position;
        if (way.Length <= explosionRadius)
            body.AddForce(way.Normalized * ((1 - way.Length / explosionRadius) * explosionForce), mode, true);
    }

    public static void AddExplosionForce(RigidBodyProxy body, float explosionForce, Vector3 explosionPosition, float explosionRadius, float upwardsModifier, ForceMode mode)
    {
        // A proxy whose body has not been made gets no force, and nothing is kept for later.
        if (body.RigidBody is { } made)
            AddExplosionForce(made, explosionForce, explosionPosition, explosionRadius, upwardsModifier, mode);
    }

    /// <summary>Whether the scene or code moves the body, and its scene object has to follow.</summary>
    public static bool NeedSyncPositionToTransform(RigidBodyProxy body) => body.IsDirty || !body.IsKinematic;

    /// <summary>A pose in the world as seen from another one.</summary>
    public static void GetRelativePosAndRot(Vector3 modelPos, Quaternion modelRot, ref Vector3 pos, ref Quaternion rot)
    {
        // The offset is taken first and then turned back. Seen from (5,0,0) without a turn,
        // (7,0,0) becomes (2,0,0). Scale plays no part.
        var back = Quaternion.Inverse(modelRot);
        (pos, rot) = (back * (pos - modelPos), back * rot);
    }

    public static void GetRelativePositionAndRotation(Transform transform, Transform? actorTrans, out Vector3 position, out Quaternion rot)
    {
        (position, rot) = (transform.Position, transform.Rotation);
        if (actorTrans != null)
            GetRelativePosAndRot(actorTrans.Position, actorTrans.Rotation, ref position, ref rot);
    }

    /// <summary>From the space of a scene object to the world, or to what an actor sees.</summary>
    public static void TransformPositionAndRotation(Transform transform, Transform? actorTrans, ref Vector3 position, ref Quaternion rot)
    {
        (position, rot) = (transform.TransformPoint(position), transform.Rotation * rot);
        // Must come after the step into the world, as the actor's pose is a world pose too.
        if (actorTrans != null)
            GetRelativePosAndRot(actorTrans.Position, actorTrans.Rotation, ref position, ref rot);
    }
}
