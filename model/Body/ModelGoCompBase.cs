/*
 * Keeps the place, size, layer and measures of a model, whether or not its body is there. OnCreate
 * fills them from attributes and the model table; the setters store a value and pass it to
 * ModelScenode if there is one. Once a subclass has loaded a body, DoOnLoaded pushes the stored
 * values into it, sets up the collider and only then hangs it on its parent. OnUnload undoes
 * effects, binding and collider, but the stored values stay until OnDestroy, so a later load can
 * use them again.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Orvex.Utility;
using Orvex.Utility.Quality;
using ZPhysx.Easy;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Where a model is, how large it is, and where its head and chest are.</summary>
public abstract partial class ModelGoCompBase : ZModelComp, IBindBoneTransformTarget
{
    const float DefaultHeight = 2, DefaultRadius = 0.5f;
    /// <summary>
    /// SameSquared is a squared distance, so steps under 0.00001 count as none. SameTurn is
    /// compared with the dot of two quaternions, the cosine of half the angle between them, so
    /// turns under about 0.16 degrees count as none.
    /// </summary>
    const float HeadBelowTop = 0.12f, SameSquared = 1e-10f, SameTurn = 0.999999f;

    private protected string? name_;
    /// <summary>
    /// Negative means that nobody has set a layer yet; DoOnLoaded then takes the default one.
    /// </summary>
    private protected int layer_ = -1;
    private protected Vector3 scale_ = Vector3.One, position_;
    private protected Quaternion rotation_ = Quaternion.Identity;
    /// <summary>
    /// While true, the setters below write even a value that equals the stored one. Only
    /// ResetGoTransPositionAndRotation raises it.
    /// </summary>
    private protected bool isForceSetTrans_;
    private protected ZCancelSource? cancelSource_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    public abstract ZModelScenodeBase? ModelScenode { get; }

    /// <summary>The point that names and health bars float above; null for none.</summary>
    public abstract string? HudReferenceName { get; }
    public abstract float ReferenceHeight { get; }
    public virtual float CommonHudHeight => ModelTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrModelType.EModelID), out var row) ? row.BloodHudOffset : 0;

    public float Length { get; set; } = DefaultHeight;
    public float Radius { get; set; } = DefaultRadius;
    public float Height { get; set; } = DefaultHeight;
    public float LogicHeight { get; set; } = DefaultHeight;
    public float BeHitOffset { get; set; }

    /// <summary>Its body consists of parts that are hit one by one.</summary>
    public bool HasBodyParts { get; set; }

    public virtual string? Name { get => name_; set => name_ = value; }

    // What is read is where the body is in the world, what is written counts from its parent.
    public virtual Vector3 Scale
    {
        get => scale_;
        set
        {
            // The comparison is with the last value taken, so small steps add up. With steps of
            // 0.000004 the first two are skipped, and the third, 0.000012 away, is written.
            if (!isForceSetTrans_ && (scale_ - value).SquaredLength < SameSquared)
                return;
            scale_ = value;
            ModelScenode?.SetLocalScale(value);
        }
    }

    public virtual Vector3 Position
    {
        get => position_;
        set
        {
            if (!isForceSetTrans_ && (position_ - value).SquaredLength < SameSquared)
                return;
            position_ = value;
            ModelScenode?.SetLocalPosition(value);
        }
    }

    public virtual Quaternion Rotation
    {
        get => rotation_;
        set
        {
            // As long as nobody has turned the model there is no rotation.
            if (value.Equals(default) || !isForceSetTrans_ && Quaternion.Dot(rotation_, value) > SameTurn)
                return;
            rotation_ = value;
            ModelScenode?.SetLocalRotation(value);
        }
    }

    public virtual int Layer
    {
        get => layer_;
        set
        {
            if (value == layer_)
                return;
            layer_ = value;
            // Listeners are called after layer_ is stored, but before the body and the collider
            // have the new layer.
            Model.FireEvent(EEventLocalType.ModelGoLayerChange);
            ModelScenode?.SetLayer(value, Model.Host != null && HasPhysics);
            if (Model.Host is { } host)
                ZColliderMgr.Instance.SyncPhysxLayer(host, value);
        }
    }

    /// <summary>Of figures and creatures that are hit as a whole; null for all others.</summary>
    public Collider? Collider =>
        Model.ModelType is EModelType.EHuman or EModelType.EGeneric && ZColliderMgr.Instance.TryGetCollider(Model.Host, out var collider) ? collider : null;

    /// <summary>Seen from the body.</summary>
    public Vector3 ColliderCenter
    {
        // Without a collider the centre reads as zero, and a write is dropped.
        get => Collider is { } collider ? ZColliderMgr.Instance.GetColliderNodeCenter(collider) : default;
        set
        {
            if (Collider is { } collider)
                ZColliderMgr.Instance.SetColliderNodeCenter(collider, value);
        }
    }

    private protected bool HasPhysics => Model.ModelType == EModelType.ESimple;

    public Vector3 Forward => Rotation * Vector3.Forward;
    public Vector3 Right => Rotation * Vector3.Right;
    public Vector3 Up => Rotation * Vector3.Up;

    // Bodies without these points have them where most do.
    public virtual Vector3 HeadPos => Position + new Vector3(0, (Height - HeadBelowTop) * Scale.Y, 0);
    public virtual Quaternion HeadRot => Rotation;
    /// <summary>
    /// With height 2 and scale 1 the chest is 1 above Position and the head 1.88. The offset goes
    /// straight up in the world, even if the body is tilted.
    /// </summary>
    public virtual Vector3 ChestPos => Position + new Vector3(0, Height * 0.5f * Scale.Y, 0);
    public virtual Vector3 LookAtPos => Position;

    /// <summary>
    /// A false result still leaves the binder with this component as its target. A caller that
    /// wants no later binding must unbind it, as SetTransParent does.
    /// </summary>
    public bool TryBindTransform(string? name, ref BoneTransformBinder binder)
    {
        var isBound = ModelScenode?.TryBindTransform(name, ref binder) == true;
        // After an unload, or while the body is still to come, the binder asks again.
        binder.SetBindTarget(this, name);
        return isBound;
    }

    public void UnBindTransform(string? boneName, ref BoneTransformBinder binder)
    {
        // Without a body there is no bone to take the binder off, so only the binder itself is
        // cleared.
        if (ModelScenode is { } body)
            body.UnBindTransform(boneName, ref binder);
        else
            binder.Clear();
    }

    public void RemoveBindTransform(string? name, ref BoneTransformBinder binder) => UnBindTransform(name, ref binder);

    public bool TryGetMountNamesByKey(string name, ref ZList<string> list) => ModelScenode?.TryGetMountNamesByKey(name, ref list) == true;
    public bool TryGetVehicleMountNames(int index, ref ZList<string> list) => ModelScenode?.TryGetVehicleMountNames(index, ref list) == true;

    /// <summary>Goes to the place that the attributes say, even if it seems to be there.</summary>
    public void ResetGoTransPositionAndRotation()
    {
        // Hanging writes offsets straight to the body and leaves position_ as it was. If position_
        // is (5, 0, 0) and the body hangs at (0, 1, 0), a plain write of (5, 0, 0) would look like
        // no change and the body would stay at the offset.
        isForceSetTrans_ = true;
        Position = Model.GetAttrGoPosition();
        // A default quaternion is refused even now, and the stored rotation then stays.
        Rotation = Model.GetAttrGoRotation();
        isForceSetTrans_ = false;
    }

    /// <returns>whether there is a body</returns>
    protected virtual bool DoOnLoaded()
    {
        if (ModelScenode is not { } body)
            return false;
        if (layer_ < 0)
            layer_ = ZLayerUtils.LAYER_DEFAULT;
        // House items keep the layer that their instance comes with.
        if (Model.EntType != EEntityType.EntHouseItem)
            body.SetLayer(layer_, HasPhysics);
        // Pushed from the fields past the setters, which would skip values that are already stored
        // and leave a new body where it was created.
        body.SetLocalScale(scale_);
        body.SetLocalPosition(position_);
        body.SetLocalRotation(rotation_);
        if (Model.IsPlayerOrShow || Model.ModelType == EModelType.EWeapon)
            QualityGradeSetting.ClearAAHistory();
        if (Model.Host is { } host)
            ZColliderMgr.Instance.InitCollider(host, this);
        // Has to follow the writes above: for a body with a parent it replaces them by the offsets
        // from the bone.
        SetTransParent();
        // Those who hang on this model and were there first.
        ZModelManager.Instance.AttachWaiting(Model);
        return true;
    }

    protected override void OnLoaded()
    {
        // The body is placed and hung before its lasting effects start on its bones.
        DoOnLoaded();
        PlayModelEffect();
        if (Model.IsPlayer)
            QualityGradeSetting.SetGrassPlayerBuild((int)Model.ModeBuild);
    }

    protected override void OnCreate()
    {
        // A model without a table row keeps the scale attribute that it has and gets nothing from
        // a template.
        if (ModelTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrModelType.EModelID), out var row))
        {
            // For the scale, a host's value other than 0 wins, then an attribute that is already
            // set, then the table. With a host scale of 0, no attribute and 1.5 in the row, the
            // model gets 1.5.
            ZModelTableMgr.Instance.SetModelAttrsByType(Model, Model.ModelType, row.ModelTmpletID);
            if (Model.Host?.GetAttrScale() is { } scale and not 0)
                Model.SetAttrGoScale(scale);
            else if (!Model.TryGetAttrGoScale(out _))
                Model.SetAttrGoScale(row.ModelScale);
            HasBodyParts = row.BodyParts.Length > 0;
        }
        // Done before the rotation is read below, so that the configured X and Z are already in
        // its component.
        TakeConfiguredTilt();
        Position = Model.GetAttrGoPosition();
        Rotation = Model.GetAttrGoRotation();
    }

    /// <summary>Entities that a scene places tilted stay so, however they turn.</summary>
    void TakeConfiguredTilt()
    {
        // Characters, entities without a scene row and rows that turn about Y alone are left out.
        // (0, 90, 0) changes nothing, while (10, 90, 0) fixes X at 10 and Z at 0.
        if (Model.Host is not { } host || host.EntType == EEntityType.EntChar
            || !SceneConfigMgr.Instance.TryGetEntityRow(host.ConfigUuid, out var row, host.EntId, host.SourceType, false)
            || row.Rotation is var tilt && tilt.X == 0 && tilt.Z == 0)
            return;
        // Taken by ref, because writes to a copy would not reach the component.
        ref var rotation = ref Model.PureComponents.Get<ModelAttrGoRotationComponent>();
        (rotation.UseConfigRotXZ, rotation.ConfigRotX, rotation.ConfigRotZ) = (true, row.Rotation.X, row.Rotation.Z);
    }

    protected override void OnUnload()
    {
        RemoveModelEffect();
        ZCancelSource.Return(ref cancelSource_);
        // Without this, FollowSupport would go on placing the next body by the old bone.
        support.Unbind();
        if (Model.Host is { } host)
            ZColliderMgr.Instance.UnInitCollider(host);
    }

    protected override void OnDestroy()
    {
        (name_, layer_, isForceSetTrans_) = (null, -1, false);
        (scale_, position_, rotation_) = (Vector3.One, default, Quaternion.Identity);
        (Length, Radius, Height) = (DefaultHeight, DefaultRadius, DefaultHeight);
    }
}
