/*
 * Writes what the model's attributes and components currently say onto one renderer's material.
 * refresh runs the whole sequence; it is called when a renderer is registered, after its materials
 * were switched, and on a reset that asks for it. The steps below it each handle one aspect, and
 * RefreshStone and RefreshColors run single steps again over renderers already there. No state is
 * kept between calls: values are read from the model each time, so a step can be repeated whenever
 * an attribute changes.
 */
using DAraz.Pool.Collections;
using Halvor.Rendering;
using Orvex.Utility;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

// A renderer that joins gets all that the model's attributes say by now.
partial class RenderCompBase
{
    /// <summary>
    /// Falls back to 1 so that a model without a PinchComp keeps its raise height unscaled.
    /// </summary>
    float PinchHeight => Model.GetZModelComp<PinchComp>()?.PinchHeight ?? 1;

    /// <summary>
    /// mat must already stand in the renderer array, since ChangeTexture finds its targets there by
    /// mask. The material switch near the middle runs this method again once it succeeds; that
    /// second pass stops switching only if IsSwitched is true by then.
    /// </summary>
    void refresh(ZModelRenderMatBase mat)
    {
        var mask = mat.ModelRenderMask;
        SetColorsOf(mat);
        mat.SetMountScale(Model.ModelGoComp?.Scale.X ?? 1);
        mat.RefreshOutline(Model.GetAttrModelOutline(mask));
        RefreshDissolution(mat);
        // The component must have begun: before that, GetDisappearPower logs an error and gives 1,
        // fully visible.
        mat.SetDisappear(GetDisappearPower(mask));
        if (Has<ModelChangeTextureComponent>() && Model.PureComponents.Get<ModelChangeTextureComponent>() is var texture && (texture.RenderType & mask) != 0)
            ChangeTexture(texture.TextureAddr, mask);
        // One that joins is dressed like the others; whatever else was put on it stays.
        if (!mat.IsSwitched && MaterialModelComp.PathsOf(Model.GetAttr<int>(EAttrModelType.EModelMatId)) is { } set)
            Dress(mat, mat.SwitchMat(set)).Forget();
        if (Model.IsBodyPart && TryGetList<Vector4>(EAttrModelType.EModelPartStateChange, out var parts))
            mat.SetBodyPartState(parts);
        mat.SetBrowOutlinePass(false);
        if (mat.ModelRenderPart == EModelRenderPart.Hair)
            mat.SetBrowOutlineParam(false);
        SetStateOf(mat);
        SetStoneOf(mat);
        SetBottomClipOf(mat);
        // ShadowComp pushes its level to the renderers only when the level or the map state
        // changes, so one that joins later has to fetch it here.
        if (Model.GetZModelComp<ShadowComp>() is { } shadow)
            mat.EnsureShadowCastingMode(shadow.CurrentLevel);
        // RefreshVisibility hides the heads already there; a head that joins afterwards would show
        // without this.
        if ((mask & Head) != 0 && Model.GetAttr<bool>(EAttrModelType.EModelFashionHideHead))
            mat.SetRenderLayerMask(HiddenLayer);
        updateRenderScale(mat, true);
        if (Has<ModelOutlineShapeComponent>() && Model.PureComponents.Get<ModelOutlineShapeComponent>() is var outline && (outline.RenderType & mask) != 0)
            mat.SetOutlineMatData(outline);
        // Rests on the order of the enum: a state with a lower value than Off passes true, Off and
        // those above it false.
        if (Model.Host is HouseItemEnt item)
            mat.SetHomeVolumeLight(item.GetLamplightState() < EHomelandLamplightState.HomelandLamplightStateOff);
    }

    /// <summary>
    /// Abnormal type and raise height are written in any case; the others only when the attribute
    /// is present, so an absent one leaves the material's value alone.
    /// </summary>
    void SetStateOf(ZModelRenderMatBase mat)
    {
        var abnormal = Model.GetAttr<int>(EAttrModelType.EModelAbnormalType);
        mat.SetAbnormal(ElementOf(abnormal), abnormal);
        if (Model.GetAttr<ModelRunningMatData>(EAttrModelType.EModelRunningMatBrightness) is { } running)
            mat.SetRunningMatBrightness(running.IsOpen, running.Brightness, running.BrightHeight, running.IsOpenBreath);
        if (Model.TryGetAttr<Vector3>(EAttrModelType.EModelMatStencil, out var stencil))
            mat.SetStencilParam((int)stencil.X, (int)stencil.Y, (int)stencil.Z);
        if (Model.TryGetAttr<ModelFixedLightData>(EAttrModelType.EModelMatFixedLight, out var light))
            mat.SetFixedLight(light.LightParms);
        if (Model.TryGetAttr<ModelDarkShadowData>(EAttrModelType.EModelDarkShadow, out var dark))
            mat.SetDarkShadow(dark);
        if (Model.TryGetAttr<ModelCharacterGhostData>(EAttrModelType.EModelCharacterGhost, out var ghost) && ghost.ActiveGhost)
            mat.SetCharacterGhost(ghost.Way, ghost.GhostColor);
        if (Model.TryGetModelEmissionColor(out var emission))
            mat.SetMaterialValue(emission, ZShaderParam.EmissionColor);
        mat.SetRaiseHeight(Model.GetAttr<float>(EAttrModelType.EModelMatRaiseHeight) * PinchHeight);
    }

    /// <summary>How far the body has turned to stone changed.</summary>
    public void RefreshStone()
    {
        foreach (var mat in Of(All))
            SetStoneOf(mat);
    }

    void SetStoneOf(ZModelRenderMatBase mat) =>
        mat.SetStone(Model.GetModelStoneRange(), Model.GetModelStoneColor(), Model.GetModelMatCapColor(), Model.GetModelMatCapIntensity());

    /// <summary>Parts that are to vanish into the ground.</summary>
    void SetBottomClipOf(ZModelRenderMatBase mat)
    {
        // No list and an empty one both go back to the default clip, which replaces what an
        // earlier list had set.
        if (!TryGetList<ModelClipData>(EAttrModelType.EModelClipData, out var clips))
        {
            mat.SetBottomClip(ZShaderParam.DEFAULT_CLIP_DATA);
            return;
        }
        foreach (var clip in clips)
            if (((uint)clip.Mask & mat.ModelRenderMask) != 0)
                mat.SetBottomClip(clip.param);
    }

    /// <summary>Shadows that others throw on the body; who talks has none on the face.</summary>
    void updateRenderScale(ZModelRenderMatBase mat, bool open)
    {
        // An attribute that was never set counts as wanting shadows. Talking overrules it: with
        // the attribute true and a talk going on, isShaded is false and 1 is written below instead
        // of 0.
        var isShaded = open && !Model.GetAttr<bool>(EAttrModelType.EInModelTalk) && (!Model.TryGetAttr<bool>(EAttrModelType.EModelSampleShadowBool, out var wanted) || wanted);
        mat.SetFloatParamById(ZShaderParam.SampleShadowBias, isShaded ? 0 : 1);
    }

    static ZElementEffectData? ElementOf(int abnormalType) => ZGlobalParamsPass.Instance?.GetElementAttribute((ElementType)abnormalType);

    /// <summary>The colours of skin and face changed.</summary>
    public void RefreshColors()
    {
        foreach (var mat in Of((uint)(EModelRenderMask.Combine | EModelRenderMask.Face)))
            SetColorsOf(mat);
    }

    /// <summary>Puts the present state of dissolving on a renderer.</summary>
    void RefreshDissolution(ZModelRenderMatBase mat)
    {
        // Stays 0 if the component is missing, its value is not above 0, or its mask leaves this
        // renderer out; writing that 0 ends a dissolve that was shown before.
        var power = 0f;
        if (Has<ModelDissolutionComponent>() && Model.PureComponents.Get<ModelDissolutionComponent>() is { Value: > 0 } dissolution && (dissolution.RendererType & mat.ModelRenderMask) != 0)
        {
            power = dissolution.Value;
            if (dissolution.ApplyColor)
                mat.SetDissolution(power, dissolution.Color);
            else
                mat.SetDissolution(power);
        }
        else
            mat.SetDissolution(0);
        // In overdrive the boss effect follows the same power: a dissolve at 0.3 gives 0.3, none
        // gives 0. Outside overdrive it is 1 whatever the dissolve.
        mat.SetBossDissolution(Model.GetAttr<bool>(EAttrModelType.EModelOverdrive) ? power : 1);
    }

    /// <summary>
    /// Parts without a case, such as Monster or Npc, get no colours from here.
    /// </summary>
    void SetColorsOf(ZModelRenderMatBase mat)
    {
        switch (mat.ModelRenderPart)
        {
            case EModelRenderPart.Combine:
                mat.SetSkinColor(Color(EAttrModelType.EModelSkinColor));
                Model.GetZModelComp<CombineComp>()?.ShowColors(mat);
                break;
            case EModelRenderPart.Face:
                mat.SetFaceSkinColor(Color(EAttrModelType.EModelSkinColor));
                mat.SetLEyeArrColor(Colors(EAttrModelType.EModelLEyeArrColor));
                mat.SetREyeArrColor(Colors(EAttrModelType.EModelREyeArrColor));
                mat.SetLashColor(Color(EAttrModelType.EModelLashColor));
                mat.SetBeardColor(Color(EAttrModelType.EModelBeardColor));
                mat.SetBrowColor(Color(EAttrModelType.EModelBrowColor));
                // Feature colours are found by offset, so the enum members from EModelFeatureColor
                // to EModelDecalColor must stay consecutive. Were they 3 apart, i would run from 0
                // to 3 and serve as the index of each colour too. A colour of zero is skipped and
                // leaves the material as it was.
                for (var i = 0; i <= EAttrModelType.EModelDecalColor - EAttrModelType.EModelFeatureColor; i++)
                    if (Color(EAttrModelType.EModelFeatureColor + i) is var color && color != Vector3.Zero)
                        mat.SetFeatureColor(new Vector4(color.X, color.Y, color.Z, 1), i);
                mat.SetCombineEquipColor(Colors(EAttrModelType.EModelEarsColor), 7);
                mat.SetCombineEquipColor(Colors(EAttrModelType.EModelFaceWearColor), 8);
                mat.SetCombineEquipColor(Colors(EAttrModelType.EModelMouthWearColor), 9);
                if (Model.TryGetAttr<ModelFaceHandleData>(EAttrModelType.EModelFaceDecalData, out var decal))
                    mat.SetFaceHandleData(decal, true);
                if (Model.TryGetAttr<ModelFaceHandleData>(EAttrModelType.EModelFaceFeatureData, out var feature))
                    mat.SetFaceHandleData(feature, false);
                break;
            case EModelRenderPart.Hair:
                mat.SetMountColor(Colors(EAttrModelType.EModelCMountHairColor));
                if (Model.TryGetAttr<ModelHairMatData>(EAttrModelType.EModelCHairGradient, out var gradient))
                    mat.SetHairGradientColor(gradient);
                break;
            case EModelRenderPart.HeadWear: mat.SetMountColor(Colors(EAttrModelType.EModelCMountHeadWearColor)); break;
            case EModelRenderPart.Back: mat.SetMountColor(Colors(EAttrModelType.EModelCMountBackColor)); break;
            case EModelRenderPart.Tail: mat.SetMountColor(Colors(EAttrModelType.EModelCMountTailColor)); break;
            case EModelRenderPart.WeaponR: mat.SetMountColor(Colors(EAttrModelType.EModelCMountWeaponRColor)); break;
            case EModelRenderPart.WeaponL: mat.SetMountColor(Colors(EAttrModelType.EModelCMountWeaponLColor)); break;
        }
    }

    Vector3 Color(EAttrModelType type) => Model.GetAttr<Vector3>(type);

    ZList<Vector3>? Colors(EAttrModelType type) => Model.GetAttr<ZList<Vector3>>(type);

    /// <summary>
    /// On false the list may be null or empty, so it is to be read only after true.
    /// </summary>
    bool TryGetList<T>(EAttrModelType type, out ZList<T> list)
    {
        list = Model.GetAttr<ZList<T>>(type);
        return list is { Count: > 0 };
    }

    bool Has<T>() where T : struct => Model.PureComponents.Has<T>();
}
