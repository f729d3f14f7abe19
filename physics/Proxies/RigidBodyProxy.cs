using VeltEngine;
using VeltEngine.Physics;
using ZPhysx.Easy;

namespace ZPhysx.Velt;

/// <summary>Makes its scene object a body that can move, with all colliders at and below it.</summary>
public sealed partial class RigidBodyProxy : VeltBehaviour
{
    static readonly List<ColliderProxy> tempColliderProxies_ = [];

    [SerializeField] RigidDynamicLockFlag lockFlags_;
    [SerializeField] CollisionDetectionMode collisionDetectionMode_;
    [SerializeField] float mass_ = 1, linerDamping_, angularDamping_ = 0.05f;
    [SerializeField] bool isStatic_, isKinematic_ = true, useGravity_ = true;

    RigidBody? rigidBody_;

    /// <summary>Made when somebody needs it. Null without a scene.</summary>
    public RigidBody? RigidBody
    {
        get
        {
            CreateRigidBody();
            return rigidBody_;
        }
    }

    /// <summary>Code has moved the body: its scene object follows after the next step.</summary>
    public bool IsDirty { get; private set; }

    static ScenodePhysxManager? Manager => PhysxContext.GetManager<ScenodePhysxManager>();

    public void CreateRigidBody()
    {
        if (rigidBody_ is { IsValid: true } || !this || PhysxContext.DefaultScene is not { } scene)
            return;
        rigidBody_ = (RigidBody?)scene.CreateRigidActor(false, isKinematic_, Transform.Position, Transform.Rotation, 0);
        if (rigidBody_ == null)
            return;
        Manager?.AttachComponent(rigidBody_, this);
        rigidBody_.SetDynamicLockFlags(lockFlags_, true);
        if (collisionDetectionMode_ != CollisionDetectionMode.Discrete)
            PhysxExt.ApplyCollisionDetectMode(rigidBody_, collisionDetectionMode_);
        rigidBody_.SetFlag(RigidActorFlag.eDISABLE_GRAVITY, !useGravity_);
        (rigidBody_.Mass, rigidBody_.LinerDamping, rigidBody_.AngularDamping) = (mass_, linerDamping_, angularDamping_);
    }

    /// <summary>Puts the body where its scene object is.</summary>
    public void ApplyTransform() => RigidBody?.SetPositionAndRotation(Transform.Position, Transform.Rotation);

    public void AddForce(Vector3 force, ForceMode mode, bool autoAwake) => RigidBody?.AddForce(force, mode, autoAwake);
    public void AddTorque(Vector3 torque, ForceMode mode, bool autoAwake) => RigidBody?.AddTorque(torque, mode, autoAwake);

    /// <summary>Puts the scene object where its body is, which counts as no move.</summary>
    internal void WriteBack()
    {
        if (rigidBody_ is not { IsValid: true })
            return;
        rigidBody_.GetPositionAndRotation(out var position, out var rotation);
        IsDirty = false;
        Transform.SetPositionAndRotation(position, rotation);
        Transform.HasChanged = false;
    }

    protected override void Awake()
    {
        CreateRigidBody();
        if (rigidBody_ == null)
            return;

        // Colliders that were there before hang on somebody else.
        GetComponentsInChildren(true, tempColliderProxies_);
        foreach (var proxy in tempColliderProxies_)
            if (proxy.GetColliderAllowNull() is { } collider && proxy.Body == this)
                rigidBody_.TakeCollider(collider);
        tempColliderProxies_.Clear();
    }

    protected override void OnEnable()
    {
        var existed = rigidBody_ != null;
        if (RigidBody is not { } body)
            return;
        body.Enabled = true;
        body.WakeUp();
        Manager?.AttachTranform(this, existed);
    }

    protected override void OnDisable()
    {
        if (rigidBody_ == null)
            return;
        rigidBody_.Enabled = false;
        Manager?.DetachTransform(this);
    }

    /// <summary>Its colliders stay in the world.</summary>
    protected override void OnDestroy()
    {
        if (rigidBody_ == null)
            return;
        if (PhysxContext.GetOrCreateDefaultRigidStatic() is { } world)
            RigidActor.MoveColliders(rigidBody_, world);
        Manager?.DetachComponent(rigidBody_, this);
        rigidBody_.Destroy();
        rigidBody_ = null;
    }
}
