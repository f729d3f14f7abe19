/*
 * Loads the skeleton instance of a model and stands between it and the place, name and layer that
 * the base class stores. OnLoading creates the instance and wraps it in modelScenode_, DoOnLoaded
 * gives it the stored name and lets the base push the rest, and OnUnload gives it back. While
 * there is no body, reads fall back to the stored fields. LateUpdate keeps a body that follows a
 * support in place and then updates those who follow its bones.
 */
using DAraz;
using DAraz.Interface;
using Orvex.ZGame.Home;
using VeltEngine;
using Zproto;
using ZResource;

namespace Orvex.ZGame;

/// <summary>The body in the scene: an instance of the skeleton that the model's table row names.</summary>
public sealed class ModelGoComp : ModelGoCompBase, ILateUpdate
{
    const int ZonePriority = 5001, Priority = 1000;

    ZModelScenode? modelScenode_;
    /// <summary>
    /// Filled by Anchor on the first successful lookup. They belong to the loaded instance, so
    /// OnUnload must drop them.
    /// </summary>
    Transform? headTrans_, chestTrans_, lookAtTrans_;

    public override ZModelScenodeBase? ModelScenode => modelScenode_;
    public ZModelScenode? Body => modelScenode_;
    public Scenode? UGo => modelScenode_?.UGo;
    public ZHomeItemMono? ZHomeItemMono => modelScenode_?.ZHomeItemMono;

    /// <summary>Null for bodies without human limbs. It is there before anything is played.</summary>
    public Animator? Human => UGo?.GetComponent<Animator>() is { IsHuman: true } animator ? animator : null;

    public override string? HudReferenceName => modelScenode_?.ZTransCollect?.HudReference?.Name;
    public override float ReferenceHeight => modelScenode_?.ZTransCollect?.ReferenceHeight ?? 0;

    public override string? Name
    {
        get => name_;
        set
        {
            // A null is remembered but not passed on, so the body keeps the name it had.
            name_ = value;
            if (value != null)
                modelScenode_?.SetName(value);
        }
    }

    /// <summary>
    /// Here and below, writes go to the base setter, which compares with the stored field and not
    /// with what the getter reads from the body.
    /// </summary>
    public override int Layer { get => modelScenode_?.GetLayer(layer_) ?? layer_; set => base.Layer = value; }
    public override Vector3 Scale { get => modelScenode_?.GetScale(scale_) ?? scale_; set => base.Scale = value; }
    public override Vector3 Position { get => modelScenode_?.GetPosition(position_) ?? position_; set => base.Position = value; }
    public override Quaternion Rotation { get => modelScenode_?.GetRotation(rotation_) ?? rotation_; set => base.Rotation = value; }

    public override Vector3 HeadPos => Anchor(ref headTrans_, "dp_head_point")?.Position ?? base.HeadPos;
    public override Quaternion HeadRot => Anchor(ref headTrans_, "dp_head_point")?.Rotation ?? base.HeadRot;
    public override Vector3 ChestPos => Anchor(ref chestTrans_, "dp_chest_mount01_point")?.Position ?? base.ChestPos;
    public override Vector3 LookAtPos => Anchor(ref lookAtTrans_, "lookat_point")?.Position ?? base.LookAtPos;

    protected override async VeltTask OnLoading()
    {
        var addr = Model.GetAttr<string>(EAttrModelType.EModelSkeleton);
        if (string.IsNullOrEmpty(addr))
        {
            ZDebug.LogError("#### ModelGoComp.Load() addr is empty, modelId={0}", Model.GetAttr<int>(EAttrModelType.EModelID));
            return;
        }
        // A source left from an earlier load goes back first, so the field holds one at most.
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
        // Another body may sit in the field by now. It has to be released before the field is
        // overwritten, or nothing would hold it any more.
        if (modelScenode_ != null)
        {
            ZDebug.LogError("#### 加载的时候go不为空，可能存在泄漏，modelId={0}, addr={1}", Model.GetAttr<int>(EAttrModelType.EModelID), addr);
            releaseGo();
        }
        modelScenode_ = ZModelScenode.Rent(go, HasPhysics, Model is ZModelHouseItem);
        go.SetActiveEx(true);
    }

    protected override bool DoOnLoaded()
    {
        // The pattern rules out a missing object, and the test of go one that the engine has
        // already destroyed.
        if (modelScenode_ is not { UGo: { } go } body || !go)
            return false;
        if (name_ != null)
            body.SetName(name_);
        return base.DoOnLoaded();
    }

    public void LateUpdate(float deltaTime)
    {
        // The body moves first, so that the bones are read where they are in this frame.
        FollowSupport();
        modelScenode_?.CallBoneActions();
    }

    public bool TryGetAnyTransform(string name, out Transform? transform)
    {
        transform = null;
        if (modelScenode_?.ZTransCollect?.TryGetTransform(name, out transform) != true)
            return false;
        // A name can be known while its transform is empty or destroyed. That counts as not found,
        // so callers must go by the result and not by the out value.
        if (transform)
            return true;
        ZDebug.LogError("存在空骨骼{0}，模型Id={1}, 请修复并重新绑定挂点数据", name, Model.GetAttr<int>(EAttrModelType.EModelID));
        return false;
    }

    protected override void OnUnload()
    {
        // The base stops effects, unbinds the support and lets go of the collider while the body
        // is still there.
        base.OnUnload();
        modelScenode_?.SetLocalScale(Vector3.One);
        (headTrans_, chestTrans_, lookAtTrans_) = (null, null, null);
        // Asked before the release, because afterwards there is no body to ask. The guests are
        // attached anew only once the body is gone.
        var hasGuests = modelScenode_ is { HasGuests: true };
        releaseGo();
        if (hasGuests)
            ZModelManager.Instance.AttachWaiting(Model);
    }

    void releaseGo() => ZModelScenode.Return(ref modelScenode_);

    Transform? Anchor(ref Transform? cached, string name)
    {
        // Only a living transform counts as cached. A name that was not found is looked up again
        // on each read.
        if (cached is { } known && known)
            return known;
        modelScenode_?.TryGetTransform(name, out cached);
        return cached is { } found && found ? found : null;
    }
}
