/*
 * Makes, dresses, places and removes the characters of the stage. The player's copy lives in
 * cachePlayerModel_ and is only hidden when a screen closes; the others are listed in models_ by
 * Keep and recycled by ClearModel or ClearModels. Creation hands Prepare to ZModelManager as a
 * callback, which sets the layer and the idle animation before the caller's own preCreateFunc
 * runs.
 */
using Halvor.Rendering;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine.Lua;
using VeltEngine;

namespace Orvex.ZUi;

// Characters on the stage: the player's own, which stays until the next one is asked for, and any others.
partial class ZUnrealSceneMgr
{
    const string ManIdle = "as_m_base_idle", WomanIdle = "as_f_base_idle";

    readonly List<ZModel> models_ = [];
    /// <summary>
    /// Not listed in models_, so ClearModels passes it by. It is returned when the next copy is
    /// made, on logout and in UnInit.
    /// </summary>
    ZModel? cachePlayerModel_;
    /// <summary>
    /// Set while the copy is kept but should not be seen; it also silences onLoaded of a copy that
    /// was hidden before it finished loading.
    /// </summary>
    bool isPlayerHidden_;

    /// <summary>Characters may have shadows of their own; the first that gets one leaves none for the others.</summary>
    public bool OpenCustomShader { get; set; } = true;

    /// <summary>The player's character as it looks now. Without a player it is the one that was there.</summary>
    public ZModel? GetCachePlayerModel(Action<ZModel>? preCreateFunc = null, Action<ZModel>? onLoaded = null)
    {
        // This way neither callback runs, and the model returned may be one that
        // HideCachePlayerModel has hidden.
        if (ZEntityMgr.Instance.PlayerEnt?.Model is not { } player)
            return cachePlayerModel_;
        // The old copy goes back before the new one is made, and the flag is lowered so that the
        // new one may report its loading.
        ZModelManager.Instance.ReturnModel(ref cachePlayerModel_);
        isPlayerHidden_ = false;
        return cachePlayerModel_ = ZModelManager.Instance.CloneModelByLua(player, model => Prepare(model, null, preCreateFunc), model =>
        {
            // Asked when loading ends and not when it starts: a screen may have closed in between.
            if (!isPlayerHidden_)
                onLoaded?.Invoke(model);
        }, isUnrealModel: true);
    }

    public void HideCachePlayerModel()
    {
        if (cachePlayerModel_ is not { } model || isPlayerHidden_)
            return;
        isPlayerHidden_ = true;
        // It may hang on a part of the scene, which goes.
        if (BodyOf(model) is { } body && root_ && body.Transform.IsChildOf(root_!.Transform))
            body.Transform.SetParent(null);
        model.SetAttrGoLayer(ZLayerUtils.LAYER_INVISIBLE);
        ZModelHelper.SetAlpha(model, EModelRenderMask.Weapon, 0, EModelAlphaSourceType.EDefault, true);
        model.GetZModelComp<EffectComp>()?.SetAlpha(0);
        model.GetZModelComp<CombineComp>()?.removeAllEffect();
        // The hidden copy gets no more updates from the list, but it still belongs to
        // cachePlayerModel_ and must be returned later.
        ZModelManager.Instance.RemoveFromUpdateList(model.ModelUuid);
    }

    public ZModel? GenModelByLuaSocialData(LuaTable appearanceData, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onLoaded = null, string? name = null) =>
        Keep(ZModelManager.Instance.GenModelByLuaSocialData(appearanceData, model => Prepare(model, name, preCreateFunc), onLoaded));

    /// <param name="oldModel">goes</param>
    public ZModel? CloneModelByLua(ZModel? oldModel, ZModel srcModel, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onLoaded = null, string? name = null)
    {
        ClearModel(oldModel);
        return Keep(ZModelManager.Instance.CloneModelByLua(srcModel, model => Prepare(model, name, preCreateFunc), onLoaded, isUnrealModel: true));
    }

    /// <inheritdoc cref="CloneModelByLua"/>
    /// <param name="ignoreAnimTemplate">false lets it move as its kind does</param>
    public ZModel? GenModelByLua(ZModel? oldModel, int modelId, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onLoaded = null, string? name = null, bool ignoreAnimTemplate = true)
    {
        ClearModel(oldModel);
        // The model starts on the invisible layer, and the callback moves it to that of the stage.
        return Keep(ZModelManager.Instance.GenerateModelUI(modelId, ZLayerUtils.LAYER_INVISIBLE, true, model =>
        {
            if (ignoreAnimTemplate)
            {
                Prepare(model, name, preCreateFunc);
                return;
            }
            // On this path Prepare is skipped: no idle is forced on the model, and name has no
            // effect.
            model.SetAttrGoLayer(ZLayerUtils.LAYER_UNREALSCENE);
            model.SetAttrIgnoreAnimTemplate(false);
            preCreateFunc?.Invoke(model);
        }, onLoaded));
    }

    /// <inheritdoc cref="CloneModelByLua"/>
    public ZModel? GenAiModelByLua(ZModel? oldModel, int botAiId, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onLoaded = null, string? name = null)
    {
        ClearModel(oldModel);
        return Keep(ZModelManager.Instance.GenAiModelByLua(botAiId, true, model => Prepare(model, name, preCreateFunc), onLoaded));
    }

    public void ClearModel(ZModel? model)
    {
        if (model == null)
            return;
        // The player's copy is only hidden. For others, Remove is also the test of ownership: a
        // model that is not listed, or was cleared before, is left alone.
        if (model == cachePlayerModel_)
            HideCachePlayerModel();
        else if (models_.Remove(model))
            ZModelManager.Instance.RecycleModel(model);
    }

    void ClearModels()
    {
        foreach (var model in models_)
            ZModelManager.Instance.RecycleModel(model);
        models_.Clear();
    }

    /// <summary>
    /// Lists a model so that Clear will recycle it. Null passes through unlisted, so models_ holds
    /// no nulls.
    /// </summary>
    ZModel? Keep(ZModel? model)
    {
        if (model != null)
            models_.Add(model);
        return model;
    }

    internal static string IdleOf(ZModel model) => model.ModelGender == EModelGender.EM ? ManIdle : WomanIdle;

    /// <summary>
    /// An empty idle falls back on the one for the model's gender: EM gets as_m_base_idle, anything
    /// else as_f_base_idle. preCreateFunc comes last, so what it sets prevails over the layer and
    /// idle given here.
    /// </summary>
    static void Prepare(ZModel model, string? idle, Action<ZModel>? preCreateFunc)
    {
        model.SetAttrGoLayer(ZLayerUtils.LAYER_UNREALSCENE);
        model.SetAttr(EAttrModelType.EModelAnimOverrideByName, AnimBaseData.Rent(string.IsNullOrEmpty(idle) ? IdleOf(model) : idle, EAnimBase.EIdle, -1));
        preCreateFunc?.Invoke(model);
    }

    /// <summary>Turns a model, and moves it unless the place is 0, as a part of the scene says.</summary>
    public void SetModelRot(ZModel? model, string transName, string key)
    {
        if (model == null || GetTransByName(transName)?.Scenode.GetComponent<ZUnrealScenePosRot>()?.rotDic_.GetValueOrDefault(key) is not { } place)
            return;
        model.SetAttrGoRotation(Quaternion.Euler(place.rot));
        // The place counts from the stage, so (1, 0, 0) with the stage at (10, 5, 0) gives (11, 5,
        // 0). The limit is on the squared length, about 0.00001 in length, and below it the model
        // only turns.
        if (place.pos.SquaredLength >= 9.99999944e-11f)
            model.SetAttrGoPosition(place.pos + INIT_SCENE_POS);
    }

    public void SetModelCustomShadow(ZModel? model, bool open)
    {
        if (model == null || !ShadowCharacterPass.IsRuntimeActive)
            return;
        model.RenderComp?.SetCustomShadow((uint)EModelRenderMask.All, open);
        // Lowered whatever open says, once the pass is active. DeActive raises it again for the
        // next screen.
        OpenCustomShader = false;
    }

    public void SetParentByName(ZModel? model, string transName)
    {
        if (model != null && BodyOf(model) is { } body && GetTransByName(transName) is { } parent)
            body.Transform.SetParent(parent);
    }

    /// <summary>
    /// The body must pass the null pattern and its own bool test, so callers get either null or a
    /// body they can use.
    /// </summary>
    static Scenode? BodyOf(ZModel model) => (model.ModelGoComp as ModelGoComp)?.UGo is { } body && body ? body : null;
}
