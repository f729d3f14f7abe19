/*
 * Passes changes of visibility and gaze on to the components of a model, and does without those
 * that are missing. Alpha goes to the body first, and is then read back for the weapon models and
 * weapon effects, which keep an alpha of their own. Gaze goes through Eyes, which gives null where
 * the model is null or has no look-at component. How strongly the body follows its gaze is kept in
 * attributes of the model, apart from the target.
 */
using DAraz;
using Halvor;
using Orvex.Utility;
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

// How much of a body is seen, and where its eyes go.
partial class ZModelHelper
{
    /// <summary>
    /// Without a model or a RenderComp the answer is 1, fully visible.
    /// </summary>
    public static float GetAlpha(ZModel? model, EModelRenderMask renderType, bool withCameraAlpha) => model?.RenderComp?.GetDisappearPower((uint)renderType, withCameraAlpha) ?? 1;

    /// <param name="setEffectAlpha">what surrounds the body fades with it</param>
    public static void SetAlpha(ZModel? model, EModelRenderMask renderType, float alpha, EModelAlphaSourceType sourceType, bool setEffectAlpha)
    {
        if (model == null)
            return;
        // Has to come before the two steps for weapons, as they read the resulting alpha through
        // GetAlpha and don't use the parameter.
        model.RenderComp?.SetDisappear(alpha, (uint)renderType, (int)sourceType);
        // Weapons in its hands may be models of their own.
        model.GetZModelComp<WeaponModelComp>()?.SetAlpha(GetAlpha(model, EModelRenderMask.Weapon, false));
        RefreshWeaponEffects(model, renderType);
        // One shared bit with BODY is enough. The effects get the alpha as passed in, not the one
        // read back.
        if (setEffectAlpha && (renderType & EModelRenderMask.BODY) != 0)
            model.SetAttr(EAttrModelType.EModelEffectAlpha, alpha);
    }

    public static void SetAlpha(ZModel? model, int renderType, float alpha, EModelAlphaSourceType sourceType, bool setEffectAlpha) =>
        SetAlpha(model, (EModelRenderMask)renderType, alpha, sourceType, setEffectAlpha);

    /// <summary>After something else has changed that lets it be seen less.</summary>
    public static void RefreshAlpha(ZModel? model, EModelRenderMask renderType)
    {
        if (model == null)
            return;
        model.RenderComp?.RefreshDisappear((uint)renderType);
        model.GetZModelComp<WeaponModelComp>()?.RefreshAlpha();
        RefreshWeaponEffects(model, renderType);
    }

    /// <summary>
    /// The renderType narrows the change for the body alone; effects get the mask whatever it is.
    /// </summary>
    public static void SetRenderLayerMask(ZModel? model, uint layerMask, EModelRenderMask renderType)
    {
        model?.RenderComp?.SetRenderLayerMask(layerMask, (uint)renderType);
        model?.GetZModelComp<EffectComp>()?.SetRenderLayerMask(layerMask);
    }

    public static void SetRenderLayerMaskByRenderType(ZModel? model, uint layerMask, int renderType) => SetRenderLayerMask(model, layerMask, (EModelRenderMask)renderType);

    /// <summary>
    /// Showing sets the default mask, so a mask that SetRenderLayerMask gave the effects before is
    /// not restored.
    /// </summary>
    public static void SetEffectRenderVisible(ZModel? model, bool visible) =>
        model?.GetZModelComp<EffectComp>()?.SetRenderLayerMask(visible ? ZRenderingLayerUtils.RENDERING_LAYER_MASK_DEFAULT : ZRenderingLayerUtils.RENDERING_LAYER_MASK_INVISIBLE);

    public static void SetLookAtModel(ZModel? model, long lookAtModelUuid, string mountName, bool isInstant)
    {
        if (Eyes(model) is not { } eyes)
            return;
        eyes.SetLookAt(lookAtModelUuid, mountName);
        // The target is set first, then the dialogue look. Outside a dialogue isInstant has no
        // effect.
        if (model!.GetAttr<bool>(EAttrModelType.EModelInDialog))
            eyes.SetDialogueLookAt(isInstant);
    }

    public static void SetLookAtPos(ZModel? model, Vector3 lookAtPos, bool main) => Eyes(model)?.SetLookAt(lookAtPos, main);

    public static void SetLookAtTransform(ZModel? model, Transform? transform, bool isInstant, bool main) => Eyes(model)?.SetLookAt(transform, isInstant, main);

    public static void ResetLookAt(ZModel? model, bool isInstant) => Eyes(model)?.ResetLookAt(isInstant);

    public static void SetLookAtIKParam(ZModel? model, LookAtParam param)
    {
        // Eyes is asked just to skip models that can't look at anything; the weights themselves go
        // to the attributes of the model.
        if (Eyes(model) != null)
            model!.SetAttrLookAtWeights(param.weight_, param.bodyWeight_, param.headWeight_, param.eyesWeight_, param.clampWeight_);
    }

    /// <param name="param">as <see cref="LookAtParam"/> has it</param>
    public static void SetLookAtIKParam(ZModel? model, IReadOnlyList<float> param)
    {
        if (Eyes(model) == null)
            return;
        // Values after the fifth are ignored. With fewer than five nothing changes but the log:
        // four values leave the old weights in force.
        if (param.Count >= 5)
            SetLookAtIKParam(model, new LookAtParam(param[0], param[1], param[2], param[3], param[4]));
        else
            ZDebug.LogError("ZModelHelper SetModelIKParam param.Count < 5 model.Uuid = {0}", model!.Uuid);
    }

    public static void SetLookAtIKParam(ZModel? model, int photographConfig)
    {
        // An unknown id leaves the weights as they are, without a log. A known one goes through
        // the list overload, which checks the count.
        if (PhotographBase.Rows.TryGetValue(photographConfig, out var row))
            SetLookAtIKParam(model, [.. row.Value]);
    }

    /// <summary>
    /// Puts back the weights and leaves the target, which ResetLookAt is for.
    /// </summary>
    public static void ResetLookAtIKParam(ZModel? model) => SetLookAtIKParam(model, AnimLookAtCompBase.DefaultLookAtParam);

    /// <summary>Slides something in the eyes, until somebody else does.</summary>
    public static void MoveEyes(ZModel model, EAnimHeadLayerAdj slider, Vector2 place)
    {
        // These two layers are kept as attributes on the model, so they can be set even while
        // AnimHeadComp is missing. Other layers are played at once, and are dropped without it.
        if (slider is EAnimHeadLayerAdj.AdjEILayer or EAnimHeadLayerAdj.AdjEHLayer)
            model.SetAttr(slider == EAnimHeadLayerAdj.AdjEILayer ? EAttrModelType.EModelAnimHeadPinchEyeFollow : EAttrModelType.EModelAnimHeadPinchEyeHighFollow, new PinchHeadData("", place));
        else
            model.AnimHeadComp?.PlayAdj(slider, place);
    }

    static void RefreshWeaponEffects(ZModel model, EModelRenderMask renderType)
    {
        // Here the alpha includes that of the camera, while the weapon models in SetAlpha get it
        // without.
        if ((renderType & EModelRenderMask.Weapon) != 0)
            model.GetZModelComp<WeaponEffectComp>()?.SetAlpha(GetAlpha(model, EModelRenderMask.Weapon, true));
    }

    /// <summary>
    /// A result other than null proves that the model isn't null either; the callers rely on that
    /// where they write model!.
    /// </summary>
    static AnimLookAtCompBase? Eyes(ZModel? model) => model?.AnimLookAtComp;
}
