using DAraz;
using Halvor;
using Halvor.Rendering;
using Orvex.Utility;
using Orvex.Utility.Quality;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>The shadow of a model: a real one for those that matter and are near, else a dark spot under its feet.</summary>
public sealed class ShadowComp : ZModelComp
{
    const string Template = "tmplets/shadow";
    const float SmallestSize = 0.5f;

    readonly ZEventHandler onLayerChange_;
    Transform? simpleShadowTransform_;
    ZCancelSource? cancelSource_;
    bool disableShadowPlane_, hasOwnMap;

    public ShadowComp() => onLayerChange_ = new(Refresh);

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public EShadowType CurrentLevel { get; private set; }

    protected override void OnCreate()
    {
        disableShadowPlane_ = ModelTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrModelType.EModelID), out var row) && row.DisableShadowPlane;
        Model.RegEvent(EEventLocalType.ModelGoLayerChange, onLayerChange_);
    }

    protected override void OnDestroy() => Model.UnregEvent(EEventLocalType.ModelGoLayerChange, onLayerChange_);

    protected override void OnLoaded() => OnLodChanged(CurrentLod);

    protected override void OnLodChanged(EModelLod lastLod)
    {
        if (disableShadowPlane_)
            return;
        var isImportant = Model.IsPlayer || Model.IsBoss || Model.IsElite || ZModelManager.IsPlayerVehicleModel(Model);
        var level = QualityGradeSetting.GetShadowLevel(isImportant, Model.ModelType, CurrentLod, getCameraDistance(isImportant));
        if (level == CurrentLevel && hasOwnMap == ShadowCharacterPass.IsRuntimeActive)
            return;
        (CurrentLevel, hasOwnMap) = (level, ShadowCharacterPass.IsRuntimeActive);
        releaseShadowInstance();
        Model.RenderComp?.EnsureShadowCastingMode((int)level, (uint)EModelRenderMask.All);
        // The land's map is too coarse for what touches the ground.
        if (level == EShadowType.EPlane || (level == EShadowType.ECustomShadowMap && !hasOwnMap))
            loadSimpleShadow().Forget();
    }

    /// <summary>Squared. Who matters now is always near.</summary>
    float getCameraDistance(bool isImportant) =>
        isImportant || Model.InCutScene || Model.InDialogue ? 0
        : ZTransformUtility.ScenceCamera is { } camera && camera ? (camera.Transform.Position - Model.GetAttrGoPosition()).SquaredLength
        : float.MaxValue;

    async VeltTask loadSimpleShadow()
    {
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            if (await ZResLoader.Instance.CreateInstanceAsync(Template, cancelSource_.CreateToken(), allowFail: false) is not { } spot)
                return;
            simpleShadowTransform_ = spot.Transform;
            ZCancelSource.Return(ref cancelSource_);
            if (Model.ModelGoComp is { } body)
            {
                var (reach, scale) = (body.ModelScenode?.GetMesh()?.Bounds.Extents ?? default, body.Scale);
                simpleShadowTransform_.LocalScale = new Vector3(MathF.Max(SmallestSize, reach.X * scale.X), 1, MathF.Max(SmallestSize, reach.Z * scale.Z));
                SetPositionAndRotation(body.Position, body.Rotation);
            }
            Refresh();
        }
        catch (ZCancelException)
        {
        }
    }

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        if (simpleShadowTransform_ is { } spot && spot)
            (spot.Position, spot.Rotation) = (position, rotation);
    }

    public void Refresh()
    {
        if (simpleShadowTransform_ is not null)
            RefreshSimpleShadowDisappear(Model.RenderComp?.GetDisappearPower((uint)EModelRenderMask.BODY) ?? 1);
    }

    /// <summary>Who is not fully there throws no shadow. Who hangs on another is above the other's.</summary>
    public void RefreshSimpleShadowDisappear(float power)
    {
        if (simpleShadowTransform_ is { } spot && spot)
            ZLayerUtils.SetLayerRecursive(spot, Mathf.Approximately(power, 1) && !Model.HasParent() && !Model.GetAttr<bool>(EAttrModelType.EModelRenderInvisible) ? Model.GetAttrGoLayer() : ZLayerUtils.LAYER_CULL, false);
    }

    protected override void OnUnload()
    {
        CurrentLevel = EShadowType.ENone;
        releaseShadowInstance();
    }

    void releaseShadowInstance()
    {
        ZCancelSource.Return(ref cancelSource_);
        var spot = simpleShadowTransform_?.Scenode;
        simpleShadowTransform_ = null;
        ZResLoader.Instance.ReleaseInstance(ref spot);
    }
}
