/*
 * Chooses a shadow level for a model and keeps a matching spot under it. OnLodChanged gets the
 * level from the quality settings, passes it to the renderers, and then loads, refits or releases
 * the spot. Fit works out its size, SetPositionAndRotation lays it on the ground and shrinks it
 * with height, and RefreshSimpleShadowDisappear shows or hides it through its layer. The load runs
 * on without being awaited, so the other methods must cope with a spot that is not there yet.
 */
using DAraz;
using Halvor;
using Halvor.Rendering;
using Orvex.Utility;
using Orvex.Utility.Quality;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>The shadow of a model: a dark spot on the ground below, and a real one for those that matter and are near.</summary>
public sealed class ShadowComp : ZModelComp
{
    const string Template = "tmplets/shadow";
    const float SmallestSize = 0.5f;
    /// <summary>Its size beside a sharp shadow, which there is only where sun or moon shine.</summary>
    const float BesideSharpShadow = 0.6f;
    /// <summary>So high above the ground nothing is left of the spot.</summary>
    const float Highest = 3;
    /// <summary>So far below the ground feet may be.</summary>
    const float Deepest = 0.5f;

    /// <summary>
    /// Kept in a field because OnDestroy has to unregister the same instance that OnCreate
    /// registered.
    /// </summary>
    readonly ZEventHandler onLayerChange_;
    Transform? simpleShadowTransform_;
    ZCancelSource? cancelSource_;
    Vector3 size;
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
        // hasOwnMap is compared as well because Fit picks a different size by it while the level
        // stays the same.
        if (level == CurrentLevel && hasOwnMap == ShadowCharacterPass.IsRuntimeActive)
            return;
        (CurrentLevel, hasOwnMap) = (level, ShadowCharacterPass.IsRuntimeActive);
        Model.RenderComp?.EnsureShadowCastingMode((int)level, (uint)EModelRenderMask.All);
        if (level == EShadowType.ENone)
            releaseShadowInstance();
        else if (simpleShadowTransform_ is { } spot && spot)
            Fit();
        else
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
            // Must be set before Fit and Refresh, which can place or show nothing without it.
            simpleShadowTransform_ = spot.Transform;
            ZCancelSource.Return(ref cancelSource_);
            Fit();
            Refresh();
        }
        catch (ZCancelException)
        {
        }
    }

    void Fit()
    {
        if (Model.ModelGoComp is not { } body)
            return;
        var (reach, scale) = (body.ModelScenode?.GetMesh()?.Bounds.Extents ?? default, body.Scale);
        // The floor applies to each axis after scaling: an extent of 0.2 at scale 2 gives 0.4 and
        // is raised to 0.5, while 0.4 gives 0.8. A body without a mesh has zero extents and gets
        // 0.5 too. The factor below comes later, so 0.5 can still shrink to 0.3.
        size = new Vector3(MathF.Max(SmallestSize, reach.X * scale.X), 1, MathF.Max(SmallestSize, reach.Z * scale.Z));
        if (CurrentLevel == EShadowType.ECustomShadowMap && hasOwnMap)
            size *= BesideSharpShadow;
        SetPositionAndRotation(body.Position, body.Rotation);
    }

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        if (simpleShadowTransform_ is not { } spot || !spot)
            return;
        var height = 0f;
        // Figures on screens have no ground.
        if (Model.Host != null || Model.IsVehicleModel)
        {
            // The probe starts 0.5 above the position and is 3.5 long, so it reaches 3 below it.
            // If it finds nothing, height becomes 3 and the scale 0.
            if (ZPhysics.IsPointOnGround(position + Vector3.Up * Deepest, Deepest + Highest, out var ground, checkSlope: false))
            {
                // A body at 2 over ground at 0.5 gives a height of 1.5: the spot drops to 0.5 and
                // has half its size. Ground above the position counts as height 0.
                position.Y -= height = MathF.Max(0, position.Y - ground.Point.Y);
                // The tilt is multiplied on the left, so the body's heading is applied first and
                // the result leans with the slope.
                rotation = Quaternion.FromToRotation(Vector3.Up, ground.Normal) * rotation;
            }
            else
                height = Highest;
        }
        (spot.Position, spot.Rotation, spot.LocalScale) = (position, rotation, size * (1 - height / Highest));
    }

    public void Refresh()
    {
        if (simpleShadowTransform_ is not null)
            RefreshSimpleShadowDisappear(Model.RenderComp?.GetDisappearPower((uint)EModelRenderMask.BODY) ?? 1);
    }

    /// <summary>Who is not fully there throws no shadow. Who hangs on another is above the other's.</summary>
    public void RefreshSimpleShadowDisappear(float power)
    {
        // Anything short of full power moves the spot to the culled layer; it is not faded.
        if (simpleShadowTransform_ is { } spot && spot)
            ZLayerUtils.SetLayerRecursive(spot, Mathf.Approximately(power, 1) && !Model.HasParent() && !Model.GetAttr<bool>(EAttrModelType.EModelRenderInvisible) ? Model.GetAttrGoLayer() : ZLayerUtils.LAYER_CULL, false);
    }

    protected override void OnUnload()
    {
        // Lets the OnLodChanged of the next load see a change and build the spot again.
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
