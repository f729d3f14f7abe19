/*
 * Passes each property and call on to a NonAlloc.RigidBody, which Body() makes from
 * GetValueActor() for that one call. No setting is kept in this class, so a value that must
 * outlive the body has to be stored by the caller, as RigidBodyProxy does with its fields.
 * IsStatic and GetConcreteType are the constants that tell this kind of actor from RigidStatic.
 */
namespace ZPhysx.Easy;

/// <summary>An actor that can move.</summary>
public sealed class RigidBody(PhysxScene scene, ulong handle) : RigidActor(scene, handle)
{
    public override bool IsStatic => false;
    public bool IsKinematic { get => Body().IsKinematic; set => Body().IsKinematic = value; }
    public bool IsSleeping => Body().IsSleeping;
    public bool EnabledCCD { get => Body().EnabledCCD; set => Body().EnabledCCD = value; }
    public bool EnalbeSpeculativeCCD { get => Body().EnalbeSpeculativeCCD; set => Body().EnalbeSpeculativeCCD = value; }
    public bool RetainAcceleration { get => Body().RetainAcceleration; set => Body().RetainAcceleration = value; }
    public float Mass { get => Body().Mass; set => Body().Mass = value; }
    public float LinerDamping { get => Body().LinerDamping; set => Body().LinerDamping = value; }
    public float AngularDamping { get => Body().AngularDamping; set => Body().AngularDamping = value; }

    public override ConcreteType GetConcreteType() => ConcreteType.RigidDynamic;
    public void WakeUp() => Body().WakeUp();
    public void PutToSleep() => Body().PutToSleep();
    public void SetVelocity(Vector3 velocity, bool autoAwake) => Body().SetVelocity(velocity, autoAwake);
    public Vector3 GetVelocity() => Body().GetVelocity();
    public void SetAngularVelocity(Vector3 velocity, bool autoAwake) => Body().SetAngularVelocity(velocity, autoAwake);
    public Vector3 GetAngularVelocity() => Body().GetAngularVelocity();
    public void AddForce(Vector3 force, ForceMode mode, bool autoAwake) => Body().AddForce(force, mode, autoAwake);
    public void AddTorque(Vector3 torque, ForceMode mode, bool autoAwake) => Body().AddTorque(torque, mode, autoAwake);
    /// <summary>
    /// Switches the named flags on or off by value. To replace a whole set takes two calls, one
    /// that clears the old flags and one that sets the new, as RigidBodyProxy.DynamicLockFlags
    /// does.
    /// </summary>
    public void SetDynamicLockFlags(RigidDynamicLockFlag flags, bool value) => Body().SetDynamicLockFlags(flags, value);
    public bool GetDynamicLockFlags(RigidDynamicLockFlag flags) => Body().GetDynamicLockFlags(flags);

    NonAlloc.RigidBody Body() => new(GetValueActor());
}
