/*
 * Gets, places and gives back the models of the speakers. Cloned and generated models both pass
 * through Prepare, which marks them for the talk and notes their uuid in modelList_. RemoveModel
 * and ClearAll work from that list and end in Release, which takes the marks off and recycles the
 * model. Places and rotations come from the placement that ZModelTalkPlacementFactory picks; a
 * place is taken at once or reached by Slide.
 */
using DAraz;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;
using Weftwright.Logic;

namespace Orvex.ZUi;

// The speakers.
partial class ZModelTalk
{
    const float FadeSeconds = 0.1f;

    /// <summary>
    /// Holds uuids, not references: ClearAll looks each one up and skips those that the manager no
    /// longer finds.
    /// </summary>
    readonly List<long> modelList_ = [];

    public ZModel? CloneModelByLua(ZModel? srcModel, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onModelLoaded = null, Action<Exception>? onException = null) =>
        srcModel == null ? null : Prepare(ZModelManager.Instance.CloneModelByLua(srcModel, preCreateFunc, onModelLoaded, onException));

    public ZModel? GenModelByLua(int modelId, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onModelLoaded = null, Action<Exception>? onException = null) =>
        Prepare(ZModelManager.Instance.GenerateModelUI(modelId, ZLayerUtils.LAYER_DEFAULT, false, preCreateFunc, onModelLoaded, onException));

    ZModel? Prepare(ZModel? model)
    {
        // Null is handed on unlisted, so modelList_ holds only models that were really obtained.
        if (model == null)
            return null;
        model.SetAttrGoLayer(ZLayerUtils.LAYER_UNREALSCENE);
        model.SetAttr(EAttrModelType.EModelInDialog, true);
        model.SetAttr(EAttrModelType.EModelForceLook, true);
        model.SetAttr(EAttrModelType.EModelAnimOverrideByName, AnimBaseData.Rent(ZUnrealSceneMgr.IdleOf(model), EAnimBase.EIdle, -1));
        modelList_.Add(model.ModelUuid);
        return model;
    }

    /// <summary>Until a clip plays, a body spreads its arms as it was built.</summary>
    public bool HasPose(ZModel model) => (model.AnimComp as AnimComp)?.Controller is not { } body || body.TryGetLayerState((int)EAnimLayer.BaseLayer, out _);

    public void RemoveModel(ZModel? model)
    {
        // Remove doubles as the test of ownership: a model that this talk never listed, or has
        // already given up, is left alone and not recycled a second time.
        if (model == null || !modelList_.Remove(model.ModelUuid))
            return;
        Release(model);
    }

    void ClearAll()
    {
        foreach (var uuid in modelList_)
            if (ZModelManager.Instance.TryGetModel(uuid, out var model))
                Release(model);
        // Emptied only after the loop, since changing a list while it is enumerated throws.
        modelList_.Clear();
    }

    /// <summary>
    /// The marks come off before RecycleModel, as the model may serve somebody else after that.
    /// </summary>
    static void Release(ZModel model)
    {
        model.SetAttr(EAttrModelType.EInModelTalk, false);
        model.SetAttr(EAttrModelType.EModelInDialog, false);
        model.SetAttr(EAttrModelType.EModelForceLook, false);
        ZModelHelper.ResetLookAtIKParam(model);
        ZModelManager.Instance.RecycleModel(model);
    }

    /// <param name="needFade">slides there, unless the token is cancelled</param>
    public void SetModelPos(ZModel model, int posEnum, Vector3 customOffset, bool needFade, uint token)
    {
        // Worked out once from the main camera as it is now, so the camera has to be set first; a
        // later move of it does not carry the model along.
        var place = ZModelTalkPlacementFactory.Create((SpeakerPosition)posEnum, needFade).GetModelPos(model, (SpeakerPosition)posEnum, customOffset);
        if (needFade)
            Slide(model, place, token).Forget();
        else
        {
            model.SetAttrGoPosition(place);
            // Both branches use up the token: this one at once, Slide when it is over.
            ZCancelSource.ReleaseToken(token);
        }
    }

    public void SetModelRotation(ZModel model, int posEnum) =>
        model.SetAttrGoRotation(ZModelTalkPlacementFactory.Create((SpeakerPosition)posEnum, false).GetModelRotation(model, (SpeakerPosition)posEnum));

    /// <summary>Ends with the model, which somebody else may use by then.</summary>
    static async VeltTask Slide(ZModel model, Vector3 to, uint token)
    {
        var (from, uuid, passed) = (model.GetAttrGoPosition(), model.ModelUuid, 0f);
        // With frames of 0.04 s, passed becomes 0.04, 0.08 and 0.12, so the model stands at 0.4,
        // 0.8 and, clamped, 1 of the way.
        while (passed <= FadeSeconds && !ZCancelSource.IsCanceled(token))
        {
            passed += Time.DeltaTime;
            model.SetAttrGoPosition(Vector3.Lerp(from, to, Mathf.Clamp01(passed / FadeSeconds)));
            await VeltTask.NextFrame();
            if (model.ModelUuid != uuid)
                break;
        }
        // A cancelled slide leaves the model where it got to, and a model whose uuid has changed
        // is not touched.
        if (model.ModelUuid == uuid && !ZCancelSource.IsCanceled(token))
            model.SetAttrGoPosition(to);
        ZCancelSource.ReleaseToken(token);
    }
}
