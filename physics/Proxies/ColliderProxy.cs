using Orvex;
using VeltEngine;
using ZPhysx.Easy;

namespace ZPhysx.Velt;

/// <summary>Puts a collider where its scene object is: on the nearest body at or above it, or else fixed in the world.</summary>
public abstract class ColliderProxy : VeltBehaviour
{
    [SerializeField] bool isStatic_;

    Collider? collider;

    /// <summary>Made when somebody needs it. Null while its mesh is on its way, or without a scene.</summary>
    public Collider? Collider
    {
        get
        {
            if (collider is not { IsValid: true } && this)
                CreateCollider();
            return collider;
        }
    }

    public ulong ObjectId => Collider?.ObjectId ?? 0;

    /// <summary>A static one stays where it was when its scene object moves on.</summary>
    public bool IsStatic
    {
        get => isStatic_;
        set
        {
            if (isStatic_ == value)
                return;
            isStatic_ = value;
            if (collider == null)
                return;
            if (value)
                Manager?.DetachTransform(this);
            else if (collider.Enabled)
                Manager?.AttachTranform(this, true);
        }
    }

    public virtual Vector3 AdditivePosition => default;
    public virtual Quaternion AdditiveRotation => Quaternion.Identity;

    /// <summary>In the world.</summary>
    public virtual Bounds Bounds => Collider?.Bounds ?? default;

    /// <summary>In the space of the scene object.</summary>
    public abstract Bounds LocalBounds { get; }

    protected static ScenodePhysxManager? Manager => PhysxContext.GetManager<ScenodePhysxManager>();

    /// <summary>What it hangs on, null for the world.</summary>
    internal virtual RigidBodyProxy? Body => PhysxExt.GetRigidBodyProxy(Transform);

    public Collider? GetColliderAllowNull() => collider;

    public void SyncLayer() => collider?.SetGroups((ushort)Scenode.Layer, (ushort)Scenode.Layer);

    /// <summary>The size of the scene object is not followed by itself: whoever changes it tells.</summary>
    public void OnTransformChanged(TransformParts parts)
    {
        if ((parts & TransformParts.Scale) != 0)
            Reshape();
    }

    internal void SyncPose()
    {
        if (collider is not { IsValid: true })
            return;
        Place(collider.GetRigidActor(), out var position, out var rotation);
        collider.SetLocalPose(position, rotation);
    }

    protected override void OnEnable()
    {
        var existed = collider != null;
        if (Collider is not { } own)
            return;
        own.Enabled = true;
        Manager?.AttachTranform(this, existed);
    }

    protected override void OnDisable()
    {
        if (collider == null)
            return;
        Manager?.DetachTransform(this);
        collider.Enabled = false;
    }

    protected override void OnDestroy() => RemoveCollider();

    protected abstract Collider? Create(RigidActor? actor, Vector3 position, Quaternion rotation);

    /// <summary>Gives the collider the size that the settings and the scene object ask for.</summary>
    protected abstract void Reshape();

    protected virtual void CreateCollider()
    {
        collider = null;
        RigidActor? actor = Body is { } body ? body.RigidBody : PhysxContext.GetOrCreateDefaultRigidStatic();
        if (actor == null)
            return;
        Place(actor, out var position, out var rotation);
        collider = Create(actor, position, rotation);
        Manager?.AttachComponent(collider, this);
        if (!IsActiveAndEnabled)
            collider?.Enabled = false;
    }

    protected void RemoveCollider()
    {
        if (collider == null)
            return;
        Manager?.DetachComponent(collider, this);
        collider.Remove();
        collider = null;
    }

    void Place(RigidActor? actor, out Vector3 position, out Quaternion rotation)
    {
        (position, rotation) = (Transform.TransformPoint(AdditivePosition), Transform.Rotation * AdditiveRotation);
        if (actor == null || actor == PhysxContext.DefaultStaticActor)
            return;

        // The body may be about to follow its scene object: relative to that the collider is right afterwards too.
        if (Manager?.TryGetAttachedTransform(actor, out var carrier) == true)
            PhysxExt.GetRelativePosAndRot(carrier!.Position, carrier.Rotation, ref position, ref rotation);
        else
            PhysxExt.GetRelativePosAndRot(actor.Position, actor.Rotation, ref position, ref rotation);
    }
}
