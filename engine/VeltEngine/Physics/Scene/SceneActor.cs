/*
 * Keeps the pose, velocities and mass of one actor and tells its colliders when the pose is new.
 * Place stores the pose and calls Change on the colliders, which ask the scene to refresh them
 * unless they are stale already. Push and Twist share the private Change, which turns a force into
 * a velocity; nothing here moves the actor by that velocity.
 */
using ZPhysx;

namespace VeltEngine.Physics;

using Quaternion = System.Numerics.Quaternion;
using Vector3 = System.Numerics.Vector3;

/// <summary>A place in the world that colliders hang on.</summary>
sealed class SceneActor(CollisionScene scene, bool isStatic) : SceneItem
{
    public readonly List<SceneCollider> Colliders = [];

    public CollisionScene Scene => scene;
    public bool IsStatic => isStatic;
    public Vector3 Position { get; private set; }
    public Quaternion Rotation { get; private set; } = Quaternion.Identity;

    public bool IsKinematic, IsSleeping, IsEnabled = true;
    public RigidActorFlag Flags;
    public RigidDynamicLockFlag Locks;
    public byte DynamicFlags;
    public float Mass = 1, LinearDamping, AngularDamping = 0.05f;
    public Vector3 Velocity, AngularVelocity;

    public void Push(Vector3 force, ForceMode mode, bool wakes) => Velocity = Change(Velocity, force, mode, wakes);
    public void Twist(Vector3 torque, ForceMode mode, bool wakes) => AngularVelocity = Change(AngularVelocity, torque, mode, wakes);

    /// <summary>A pose that is no place in the world changes nothing.</summary>
    public void Place(Vector3 position, Quaternion rotation)
    {
        // NaN fails the range test as well, so Normalize gets only a rotation whose length can be
        // divided by.
        if (!position.IsFinite() || !(rotation.LengthSquared() is > 0 and < float.PositiveInfinity))
            return;
        (Position, Rotation) = (position, Quaternion.Normalize(rotation));
        foreach (var collider in Colliders)
            collider.Change();
    }

    Vector3 Change(Vector3 velocity, Vector3 by, ForceMode mode, bool wakes)
    {
        if (IsKinematic || IsStatic || !by.IsFinite())
            return velocity;
        IsSleeping &= !wakes;
        // With mass 2 and a step of 1/60, a Force of 120 adds 120 / 2 / 60 = 1, while an Impulse
        // of 120 adds 60.
        if (mode is ForceMode.Force or ForceMode.Impulse)
            by /= MathF.Max(Mass, float.Epsilon);
        return velocity + (mode is ForceMode.Force or ForceMode.Acceleration ? by * scene.TimeStep : by);
    }
}
