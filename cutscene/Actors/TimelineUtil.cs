/*
 * Makes models for cutscenes, waits until they are loaded and shows or hides them, with two
 * helpers for clip lengths and day curves. Both makers run Prepare and then the caller's callback
 * on the model, and return it while it may still be loading, so await WaitUntilModelLoaded before
 * a step that needs it whole. SetModelActive picks the way to hide: layers for scene objects,
 * alpha for bodies without an entity, and the entity's own visibility for the rest.
 */
using DAraz;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Cutscene;

/// <summary>Makes, shows and hides the bodies that act in cutscenes.</summary>
public static class TimelineUtil
{
    const int Day = 24;

    /// <summary>In seconds, to whole frames.</summary>
    public static double GetAnimationClipLength(AnimationClip? clip) =>
        clip is null || clip.IsEmpty ? 0 : clip.FrameRate > 0 ? MathF.Round(clip.Length * clip.FrameRate) / (double)clip.FrameRate : clip.Length;

    /// <summary>The same value at every hour.</summary>
    public static KeyframeCurve GetDayTimeCurve(float value)
    {
        var curve = KeyframeCurve.Constant(0, Day, value);
        foreach (var hour in (ReadOnlySpan<float>)[5, 6, 16, 17, 18])
            curve.AddKey(new Keyframe { Time = hour, Value = value });
        return curve;
    }

    /// <summary>Whoever is hidden for other reasons, too, stays hidden for those.</summary>
    /// <param name="entity">the one whose own body it is</param>
    public static void SetModelActive(ZModel model, bool active, bool isSceneObject, ZEntity? entity)
    {
        // For an entity, the last check lets showing through only if the flags are nonzero, and
        // hiding only if they are zero.
        if (isSceneObject)
            SetThingActive(model, active, entity);
        else if (entity == null)
            ZModelHelper.SetAlpha(model, EModelRenderMask.All, active ? 1 : 0, EModelAlphaSourceType.ECutScene, true);
        else if (entity.GetAttr<int>(EAttrModelType.EModelEffectRenderVisibleFlags) != 0 == active)
            ZEntityHelper.SetModelRenderVisible(entity, active, EVisibleSource.ECutScene);
    }

    /// <summary>It looks like the other one, and is still loading.</summary>
    public static ZModel? CloneCutModelAsync(ZModel? srcModel, Action<ZModel>? preCreateFunc, EModelLod lodLevel) => srcModel == null ? null
        : ZModelManager.Instance.CloneModel(srcModel, clone =>
        {
            clone.SetAttrIgnoreAnimTemplate(true);
            Prepare(clone);
            // Comes after Prepare, so the caller can override what that has set.
            preCreateFunc?.Invoke(clone);
        }, maxLod: lodLevel, isManualUpdate: true);

    /// <summary>It is still loading.</summary>
    public static ZModel? GenerateCutModelAsync(int modelId, Action<ZModel>? preCreateFunc, EModelLod lodLevel) =>
        ZModelManager.Instance.GenerateModel(modelId, true, EModelCreator.Normal, model =>
        {
            Prepare(model);
            preCreateFunc?.Invoke(model);
        }, lodLevel, true);

    public static async VeltTask WaitUntilModelLoaded(ZModel? model, uint token)
    {
        try
        {
            // Null, or any status but ELoading, ends the wait without a look at the token.
            while (model is { LoadStatus: EModelLoadStatus.ELoading })
            {
                await VeltTask.Yield();
                ZCancelSource.EnsureNotCanceled(token);
            }
        }
        finally
        {
            // Released on every way out, also after a cancel, so a token serves for one call only.
            ZCancelSource.ReleaseToken(token);
        }
    }

    static void Prepare(ZModel model)
    {
        (model.InCutScene, model.SkipHeadAnimOnload) = (true, true);
        if (model.AnimHeadComp is { } face)
            face.IsAutoPause = false;
        model.SetAttr(EAttrModelType.EInCutScene, true);
        // DisableDynamicBoneBehaviour reads this when its clip ends, and then leaves the bones
        // off.
        model.SetAttr(EAttrModelType.EModelDynamicBoneEnabled, false);
    }

    static void SetThingActive(ZModel model, bool active, ZEntity? entity)
    {
        // Showing does not bring back the layer from before. It takes the one of the entity's
        // config row, or LAYER_SCENE_OBJECT if there is no entity, no row or a negative layer.
        if (!active)
            model.SetAttrGoLayer(ZLayerUtils.LAYER_INVISIBLE);
        else if (entity == null || !SceneConfigMgr.Instance.TryGetEntityRow(entity.ConfigUuid, out var row, entity.EntId, entity.SourceType, false) || row.GoLayer < 0)
            model.SetAttrGoLayer(ZLayerUtils.LAYER_SCENE_OBJECT);
        else
            model.SetAttrGoLayer(row.GoLayer);
        model.CheckAttrChanged();
    }
}
