using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Orvex.Utility.Quality;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Where a model is, how large it is, and where its head and chest are.</summary>
public abstract partial class ModelGoCompBase : ZModelComp, IBindBoneTransformTarget
{
    const float DefaultHeight = 2, DefaultRadius = 0.5f;

    private protected string? name_;
    private protected int layer_ = -1;
    private protected Vector3 scale_ = Vector3.One, position_;
    private protected Quaternion rotation_ = Quaternion.Identity;
    private protected bool isForceSetTrans_;
    private protected ZCancelSource? cancelSource_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    public abstract ZModelScenodeBase? ModelScenode { get; }

    /// <summary>The point that names and health bars float above; null for none.</summary>
    public abstract string? HudReferenceName { get; }
    public abstract float ReferenceHeight { get; }
    public virtual float CommonHudHeight => ModelTableBase.GetTable(false)!.TryGetValue(Model.GetAttr<int>(EAttrModelType.EModelID), out var row) ? row.BloodHudOffset : 0;

    public float Length { get; set; } = DefaultHeight;
    public float Radius { get; set; } = DefaultRadius;
    public float Height { get; set; } = DefaultHeight;
    public float LogicHeight { get; set; } = DefaultHeight;
    public float BeHitOffset { get; set; }

    /// <summary>Its body consists of parts that are hit one by one.</summary>
    public bool HasBodyParts { get; set; }

    public virtual string? Name { get => name_; set => name_ = value; }
    public virtual Vector3 Scale { get => scale_; set => scale_ = value; }
    public virtual Vector3 Position { get => position_; set => position_ = value; }
    public virtual Quaternion Rotation { get => rotation_; set => rotation_ = value; }

    public virtual int Layer
    {
        get => layer_;
        set
        {
            if (value == layer_)
                return;
            layer_ = value;
            Model.FireEvent(EEventLocalType.ModelGoLayerChange);
        }
    }

    public Vector3 Forward => Rotation * Vector3.Forward;
    public Vector3 Right => Rotation * Vector3.Right;
    public Vector3 Up => Rotation * Vector3.Up;

    public abstract Vector3 HeadPos { get; }
    public abstract Quaternion HeadRot { get; }
    public abstract Vector3 ChestPos { get; }
    public abstract Vector3 LookAtPos { get; }

    /// <summary>Hangs the body on the model that it belongs to, or lets go of it.</summary>
    public abstract void SetTransParent();

    public abstract bool TryBindTransform(string? name, ref BoneTransformBinder binder);
    public abstract void UnBindTransform(string? boneName, ref BoneTransformBinder binder);
    public void RemoveBindTransform(string? name, ref BoneTransformBinder binder) => UnBindTransform(name, ref binder);

    public abstract bool TryGetMountNamesByKey(string name, ref ZList<string> list);
    public abstract bool TryGetVehicleMountNames(int index, ref ZList<string> list);

    /// <summary>Goes to the place that the attributes say, even if it seems to be there.</summary>
    public void ResetGoTransPositionAndRotation()
    {
        isForceSetTrans_ = true;
        Position = Model.GetAttrGoPosition();
        Rotation = Model.GetAttrGoRotation();
        isForceSetTrans_ = false;
    }

    /// <returns>whether there is a body</returns>
    protected abstract bool DoOnLoaded();

    protected override void OnLoaded()
    {
        DoOnLoaded();
        PlayModelEffect();
        if (Model.IsPlayer)
            QualityGradeSetting.SetGrassPlayerBuild((int)Model.ModeBuild);
    }

    protected override void OnCreate()
    {
        if (ModelTableBase.GetTable(false)!.TryGetValue(Model.GetAttr<int>(EAttrModelType.EModelID), out var row))
        {
            ZModelTableMgr.Instance.SetModelAttrsByType(Model, Model.ModelType, row.ModelTmpletID);
            if (Model.Host?.GetAttrScale() is { } scale and not 0)
                Model.SetAttrGoScale(scale);
            else if (!Model.TryGetAttrGoScale(out _))
                Model.SetAttrGoScale(row.ModelScale);
            HasBodyParts = row.BodyParts.Length > 0;
        }
        TakeConfiguredTilt();
        Position = Model.GetAttrGoPosition();
        Rotation = Model.GetAttrGoRotation();
    }

    /// <summary>Entities that a scene places tilted stay so, however they turn.</summary>
    void TakeConfiguredTilt()
    {
        if (Model.Host is not { } host || host.EntType == EEntityType.EntChar
            || !SceneConfigMgr.Instance.TryGetEntityRow(host.ConfigUuid, out var row, host.EntId, host.SourceType, false)
            || row.Rotation is var tilt && tilt.X == 0 && tilt.Z == 0)
            return;
        ref var rotation = ref Model.PureComponents.Get<ModelAttrGoRotationComponent>();
        (rotation.UseConfigRotXZ, rotation.ConfigRotX, rotation.ConfigRotZ) = (true, row.Rotation.X, row.Rotation.Z);
    }

    protected override void OnUnload()
    {
        RemoveModelEffect();
        ZCancelSource.Return(ref cancelSource_);
    }

    protected override void OnDestroy()
    {
        (name_, layer_, isForceSetTrans_) = (null, -1, false);
        (scale_, position_, rotation_) = (Vector3.One, default, Quaternion.Identity);
        (Length, Radius, Height) = (DefaultHeight, DefaultRadius, DefaultHeight);
    }
}
