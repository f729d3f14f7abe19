using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame.Pure;
using VeltEngine;
using Zproto;
using ZResource;

namespace Orvex.ZGame;

/// <summary>The body in the scene: an instance of the skeleton that the model's table row names.</summary>
public sealed class ModelGoComp : ModelGoCompBase, ILateUpdate
{
    const int ZonePriority = 5001, Priority = 1000;
    const float HeadBelowTop = 0.12f, SameSquared = 1e-10f, SameTurn = 0.999999f;

    ZModelScenode? modelScenode_;
    Transform? headTrans_, chestTrans_, lookAtTrans_;

    public override ZModelScenodeBase? ModelScenode => modelScenode_;
    public ZModelScenode? Body => modelScenode_;
    public Scenode? UGo => modelScenode_?.UGo;

    /// <summary>Null for bodies without human limbs. It is there before anything is played.</summary>
    public Animator? Human => UGo?.GetComponent<Animator>() is { IsHuman: true } animator ? animator : null;

    public override string? HudReferenceName => modelScenode_?.ZTransCollect?.HudReference?.Name;
    public override float ReferenceHeight => modelScenode_?.ZTransCollect?.ReferenceHeight ?? 0;

    bool HasPhysics => Model.ModelType == EModelType.ESimple;

    public override string? Name
    {
        get => name_;
        set
        {
            name_ = value;
            if (value != null)
                modelScenode_?.SetName(value);
        }
    }

    public override int Layer
    {
        get => modelScenode_?.GetLayer(layer_) ?? layer_;
        set
        {
            if (value == layer_)
                return;
            base.Layer = value;
            modelScenode_?.SetLayer(value, Model.Host != null && HasPhysics);
            if (Model.Host is { } host)
                ZColliderMgr.Instance.SyncPhysxLayer(host, value);
        }
    }

    // What is read is where the body is in the world, what is written counts from its parent.
    public override Vector3 Scale
    {
        get => modelScenode_?.GetScale(scale_) ?? scale_;
        set
        {
            if (!isForceSetTrans_ && (scale_ - value).SquaredLength < SameSquared)
                return;
            scale_ = value;
            modelScenode_?.SetLocalScale(value);
        }
    }

    public override Vector3 Position
    {
        get => modelScenode_?.GetPosition(position_) ?? position_;
        set
        {
            if (!isForceSetTrans_ && (position_ - value).SquaredLength < SameSquared)
                return;
            position_ = value;
            modelScenode_?.SetLocalPosition(value);
        }
    }

    public override Quaternion Rotation
    {
        get => modelScenode_?.GetRotation(rotation_) ?? rotation_;
        set
        {
            // As long as nobody has turned the model there is no rotation.
            if (value.Equals(default) || !isForceSetTrans_ && Quaternion.Dot(rotation_, value) > SameTurn)
                return;
            rotation_ = value;
            modelScenode_?.SetLocalRotation(value);
        }
    }

    public override Vector3 HeadPos => Anchor(ref headTrans_, "dp_head_point")?.Position ?? Position + new Vector3(0, (Height - HeadBelowTop) * Scale.Y, 0);
    public override Quaternion HeadRot => Anchor(ref headTrans_, "dp_head_point")?.Rotation ?? Rotation;
    public override Vector3 ChestPos => Anchor(ref chestTrans_, "dp_chest_mount01_point")?.Position ?? Position + new Vector3(0, Height * 0.5f * Scale.Y, 0);
    public override Vector3 LookAtPos => Anchor(ref lookAtTrans_, "lookat_point")?.Position ?? Position;

    protected override async VeltTask OnLoading()
    {
        var addr = Model.GetAttr<string>(EAttrModelType.EModelSkeleton);
        if (string.IsNullOrEmpty(addr))
        {
            ZDebug.LogError("#### ModelGoComp.Load() addr is empty, modelId={0}", Model.GetAttr<int>(EAttrModelType.EModelID));
            return;
        }
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        var go = await ZResLoader.Instance.CreateInstanceAsync(addr, cancelSource_.CreateToken(), Model.EntType == EEntityType.EntZone ? ZonePriority : Priority,
            allowFail: false, asyncCreate: Model.Host != null || Model.IsVehicleModel);
        ZCancelSource.Return(ref cancelSource_);
        if (go is null)
        {
            ZDebug.LogError("#### 模型加载失败, 请检查配置和资源，modelId={0}, addr={1}", Model.GetAttr<int>(EAttrModelType.EModelID), addr);
            return;
        }
        if (modelScenode_ != null)
        {
            ZDebug.LogError("#### 加载的时候go不为空，可能存在泄漏，modelId={0}, addr={1}", Model.GetAttr<int>(EAttrModelType.EModelID), addr);
            releaseGo();
        }
        modelScenode_ = ZModelScenode.Rent(go, HasPhysics);
        go.SetActiveEx(true);
    }

    protected override bool DoOnLoaded()
    {
        if (modelScenode_ is not { UGo: { } go } body || !go)
            return false;
        if (name_ != null)
            body.SetName(name_);
        if (layer_ < 0)
            layer_ = ZLayerUtils.LAYER_DEFAULT;
        if (Model.EntType != EEntityType.EntHouseItem)
            body.SetLayer(layer_, HasPhysics);
        body.SetLocalScale(scale_);
        body.SetLocalPosition(position_);
        body.SetLocalRotation(rotation_);
        if (Model.IsPlayerOrShow || Model.ModelType == EModelType.EWeapon)
            QualityGradeSetting.ClearAAHistory();
        if (Model.Host is { } host)
            ZColliderMgr.Instance.InitCollider(host, this);
        SetTransParent();
        // Those who hang on this model and were there first.
        ZModelManager.Instance.AttachWaiting(Model);
        return true;
    }

    public void LateUpdate(float deltaTime) => modelScenode_?.CallBoneActions();

    public override void SetTransParent()
    {
        if (!Model.TryGetAttrGoParent(out var parent))
            return;
        if (parent.ModelUuid != 0 && ZModelManager.Instance.TryGetModel(parent.ModelUuid, out var model))
        {
            if (modelScenode_ == null)
                return;
            if (model.ModelGoComp?.ModelScenode?.SetParent(modelScenode_, parent.TransName ?? "") != true)
            {
                // Out of view there is nothing to hang on.
                modelScenode_.SetParent(null);
                modelScenode_.SetLocalPosition(model.GetAttrGoPosition());
                modelScenode_.SetLocalRotation(model.GetAttrGoRotation());
                return;
            }
            modelScenode_.SetLocalPosition(parent.LocalPos);
            modelScenode_.SetLocalEuler(parent.LocalRot);
            modelScenode_.SetLocalScale(new Vector3(parent.LocalScale, parent.LocalScale, parent.LocalScale));
            return;
        }
        modelScenode_?.SetParent(null);
        ResetGoTransPositionAndRotation();
    }

    public override bool TryBindTransform(string? name, ref BoneTransformBinder binder)
    {
        var isBound = modelScenode_?.TryBindTransform(name, ref binder) == true;
        // After an unload, or while the body is still to come, the binder asks again.
        binder.SetBindTarget(this, name);
        return isBound;
    }

    public override void UnBindTransform(string? boneName, ref BoneTransformBinder binder)
    {
        if (modelScenode_ != null)
            modelScenode_.UnBindTransform(boneName, ref binder);
        else
            binder.Clear();
    }

    public override bool TryGetMountNamesByKey(string name, ref ZList<string> list) => modelScenode_?.TryGetMountNamesByKey(name, ref list) == true;

    public override bool TryGetVehicleMountNames(int index, ref ZList<string> list) => modelScenode_?.TryGetVehicleMountNames(index, ref list) == true;

    public bool TryGetAnyTransform(string name, out Transform? transform)
    {
        transform = null;
        if (modelScenode_?.ZTransCollect?.TryGetTransform(name, out transform) != true)
            return false;
        if (transform)
            return true;
        ZDebug.LogError("存在空骨骼{0}，模型Id={1}, 请修复并重新绑定挂点数据", name, Model.GetAttr<int>(EAttrModelType.EModelID));
        return false;
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        if (Model.Host is { } host)
            ZColliderMgr.Instance.UnInitCollider(host);
        modelScenode_?.SetLocalScale(Vector3.One);
        (headTrans_, chestTrans_, lookAtTrans_) = (null, null, null);
        var hasGuests = modelScenode_ is { HasGuests: true };
        releaseGo();
        if (hasGuests)
            ZModelManager.Instance.AttachWaiting(Model);
    }

    void releaseGo() => ZModelScenode.Return(ref modelScenode_);

    Transform? Anchor(ref Transform? cached, string name)
    {
        if (cached is { } known && known)
            return known;
        modelScenode_?.TryGetTransform(name, out cached);
        return cached is { } found && found ? found : null;
    }
}
