/*
 * Holds the properties of the body proxy, which come in two kinds. Settings such as Mass live in
 * serialized fields: a setter stores the value and passes it to the body if there is one, and
 * CreateRigidBody applies the fields to a new body. State such as Velocity or Position lives in
 * the body alone and goes through RigidBody, which makes the body if it can; without one, reads
 * give a default and writes are lost.
 */
using VeltEngine.Physics;

namespace ZPhysx.Velt;

public partial class RigidBodyProxy
{
    public bool IsKinematic
    {
        get => isKinematic_;
        set
        {
            if (isKinematic_ == value)
                return;
            isKinematic_ = value;
            rigidBody_?.IsKinematic = value;
            if (value)
                rigidBody_?.WakeUp();
        }
    }

    public RigidDynamicLockFlag DynamicLockFlags
    {
        get => lockFlags_;
        set
        {
            // Clears only what is dropped, so this must run before the field is overwritten. From
            // flags 011 to 110 it clears 001, and the next call sets 110.
            rigidBody_?.SetDynamicLockFlags(lockFlags_ & ~value, false);
            rigidBody_?.SetDynamicLockFlags(value, true);
            lockFlags_ = value;
        }
    }

    public CollisionDetectionMode CollisionDetectionMode
    {
        get => collisionDetectionMode_;
        set
        {
            // Without a body the mode is just stored; CreateRigidBody applies it later unless it
            // is Discrete.
            if (rigidBody_ != null)
                PhysxExt.ApplyCollisionDetectMode(rigidBody_, value);
            collisionDetectionMode_ = value;
        }
    }

    public float Mass
    {
        get => mass_;
        set
        {
            mass_ = value;
            rigidBody_?.Mass = value;
        }
    }

    public float LinerDamping
    {
        get => linerDamping_;
        set
        {
            linerDamping_ = value;
            rigidBody_?.LinerDamping = value;
        }
    }

    public float AngularDamping
    {
        get => angularDamping_;
        set
        {
            angularDamping_ = value;
            rigidBody_?.AngularDamping = value;
        }
    }

    public bool UseGravity
    {
        get => useGravity_;
        set
        {
            useGravity_ = value;
            // The flag turns gravity off, hence the negation.
            rigidBody_?.SetFlag(RigidActorFlag.eDISABLE_GRAVITY, !value);
        }
    }

    /// <summary>A static one stays where it is when its scene object moves on.</summary>
    public bool IsStatic
    {
        get => isStatic_;
        set
        {
            if (isStatic_ == value)
                return;
            // Stored before attaching, because AttachTranform reads IsStatic and would skip a body
            // that still counts as static. Attaching with true also moves the body to where the
            // scene object is now. A disabled body is left to OnEnable.
            isStatic_ = value;
            if (rigidBody_ == null)
                return;
            if (value)
                Manager?.DetachTransform(this);
            else if (rigidBody_.Enabled)
                Manager?.AttachTranform(this, true);
        }
    }

    public Vector3 Velocity { get => RigidBody?.GetVelocity() ?? default; set => RigidBody?.SetVelocity(value, true); }
    public Vector3 AngularVelocity { get => RigidBody?.GetAngularVelocity() ?? default; set => RigidBody?.SetAngularVelocity(value, true); }

    public Vector3 Position
    {
        get => RigidBody?.Position ?? default;
        set
        {
            IsDirty = true;
            RigidBody?.Position = value;
        }
    }

    public Quaternion Rotation
    {
        get => RigidBody?.Rotation ?? Quaternion.Identity;
        set
        {
            IsDirty = true;
            RigidBody?.Rotation = value;
        }
    }

    public bool IsSleeping => RigidBody?.IsSleeping ?? false;
}
