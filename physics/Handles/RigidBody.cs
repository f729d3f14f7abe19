/*
 * Adds to a RigidActor what concerns motion: mass, damping, velocity, forces, sleep and locks. It
 * stores only the actor, and all calls go to the library under that actor's id. Wrapping does not
 * check that the actor is a movable one, so the caller must know.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.NonAlloc;

/// <summary>An actor that can move.</summary>
public struct RigidBody(RigidActor actor) : IUserDataHolder, IRemoveCallbackSwitcher
{
    /// <summary>
    /// Single bits, 1 &lt;&lt; 2, 1 &lt;&lt; 5 and 1 &lt;&lt; 7, passed to the library as they are.
    /// Each property below switches one of them, and the values cannot be renumbered here alone.
    /// </summary>
    const byte Continuous = 4, Speculative = 32, Retained = 128;

    /// <summary>
    /// A field and not a property, so that Actor.Remove() zeroes the number in this body and not in
    /// a temporary copy.
    /// </summary>
    public RigidActor Actor = actor;

    public readonly bool IsKinematic { get => rigidactor_is_kinematic(Id); set => rigidactor_set_kinematic(Id, value); }
    public readonly bool IsSleeping => rigidactor_is_sleeping(Id);
    public readonly float Mass { get => rigidactor_get_mass(Id); set => rigidactor_set_mass(Id, value); }
    public readonly float LinerDamping { get => rigidactor_get_linear_damping(Id); set => rigidactor_set_linear_damping(Id, value); }
    public readonly float AngularDamping { get => rigidactor_get_angular_damping(Id); set => rigidactor_set_angular_damping(Id, value); }
    public readonly bool EnabledCCD { get => rigidactor_get_dynamic_flag(Id, Continuous); set => rigidactor_set_dynamic_flag(Id, Continuous, value); }
    public readonly bool EnalbeSpeculativeCCD { get => rigidactor_get_dynamic_flag(Id, Speculative); set => rigidactor_set_dynamic_flag(Id, Speculative, value); }
    public readonly bool RetainAcceleration { get => rigidactor_get_dynamic_flag(Id, Retained); set => rigidactor_set_dynamic_flag(Id, Retained, value); }

    /// <summary>
    /// Built from Actor on each use, so a replaced or removed actor counts from the next call on.
    /// </summary>
    readonly RigidActorId Id => Actor.GetId();

    public readonly ulong GetUserData() => Actor.GetUserData();
    public readonly void SetUserData(ulong data) => Actor.SetUserData(data);
    public readonly void WakeUp() => rigidactor_wakeup(Id);
    public readonly void PutToSleep() => rigidactor_put_to_sleep(Id);
    public readonly void SetVelocity(Vector3 velocity, bool autoAwake) => rigidactor_set_velocity(Id, velocity, autoAwake);

    public readonly Vector3 GetVelocity()
    {
        rigidactor_get_velocity(Id, out var velocity);
        return velocity;
    }

    public readonly void SetAngularVelocity(Vector3 velocity, bool autoAwake) => rigidactor_set_angular_velocity(Id, velocity, autoAwake);

    public readonly Vector3 GetAngularVelocity()
    {
        rigidactor_get_angular_velocity(Id, out var velocity);
        return velocity;
    }

    /// <summary>
    /// The mode crosses as a plain int, so the numbers of ForceMode are part of the agreement with
    /// the library.
    /// </summary>
    public readonly void AddForce(Vector3 force, ForceMode mode, bool autoAwake) => rigidactor_add_force(Id, force, (int)mode, autoAwake);
    public readonly void AddTorque(Vector3 torque, ForceMode mode, bool autoAwake) => rigidactor_add_torque(Id, torque, (int)mode, autoAwake);
    /// <summary>
    /// The flags cross as 16 bits, so values of the enum must fit into a ushort.
    /// </summary>
    public readonly void SetDynamicLockFlags(RigidDynamicLockFlag flags, bool value) => rigidactor_set_dynamic_lock_flag(Id, (ushort)flags, value);
    public readonly bool GetDynamicLockFlags(RigidDynamicLockFlag flags) => rigidactor_get_dynamic_lock_flag(Id, (ushort)flags);
    public readonly void ReceiveRemoveCallback() => Actor.ReceiveRemoveCallback();
}
