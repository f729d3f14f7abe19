/*
 * Starts, changes and ends effects, known to callers by number. Describe rents a context with the
 * common settings, PlaceOnStage ties it to Present, and Play starts it and lists its number in
 * effects_. That list decides which effects count as standing on the stage: ContextOf answers only
 * for those, and ClearEffects removes only those. Effects on a model's point go to ZEffectManager
 * without being listed, so the methods here that change position and rotation pass them by.
 */
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZUi;

// Effects on the stage. Those that hang on a model end by their own time or by their number.
partial class ZUnrealSceneMgr
{
    const string Effects = "effect/", Armband = "ch_c_armband_bizhang", ArmbandPoint = "cfg_ep_sd_l_arm_j_point";

    readonly List<long> effects_ = [];

    /// <param name="key">of a place that the scene keeps</param>
    /// <returns>the number of the effect; 0 if there is none</returns>
    public long NewCreatEffect(string path, string key, float time)
    {
        // Tested before Describe, so that no context is rented when the scene keeps no places.
        if (!effectPlaces_)
            return 0;
        var context = Describe(path, time);
        if (effectPlaces_!.effectInfoDict_.TryGetValue(key, out var place))
            PlaceOnStage(context, place.pos, place.scale, place.rot);
        return Play(context);
    }

    /// <inheritdoc cref="NewCreatEffect"/>
    public long CreatEffect(string path, string key, float time) => NewCreatEffect(Effects + path, key, time);

    public long CreatEffect(string path, Vector3 pos, Vector3 scale, Vector3 rot, float time)
    {
        // The path is relative to the effect folder, so "smoke" becomes "effect/smoke";
        // NewCreatEffect takes its path whole.
        var context = Describe(Effects + path, time);
        PlaceOnStage(context, pos, scale, rot);
        return Play(context);
    }

    public long CreateEffectOnModelPoint(ZModel model, string path, string point, Vector3 pos, Vector3 rot, Vector3 scale, bool isVisible, float time)
    {
        var context = Describe(path, time);
        (context.BindTrans, context.TargetModel, context.Offset, context.Rotation) = (point, model, pos, Quaternion.Euler(rot));
        (context.Scale, context.IsVisible, context.Layer) = (scale, isVisible, ZLayerUtils.LAYER_UNREALSCENE);
        // Read before the context is handed over, since this method should not touch it
        // afterwards.
        var uid = context.Uid;
        ZEffectManager.Instance.AddEffect(model, context);
        return uid;
    }

    /// <summary>An effect round the arm, where the clothes leave room for it.</summary>
    public void AsyncSetArmHandEffect(ZModel model, string effectPath, uint cancelToken, Action? onLoad = null, Action<Exception>? onException = null)
    {
        try
        {
            var worn = model.GetAttr<string>(model.GetAttr<int>(EAttrModelType.EModelCombineType) != 0 ? EAttrModelType.EModelSuit : EAttrModelType.EModelClothes);
            var names = ZModelStringPool.Instance;
            // The fit depends on three things: the model's gender, the name of what it wears and
            // the armband. A combine type other than 0 means that the suit's name counts, not that
            // of the clothes.
            var fit = names.GetModelAdapterParam(model.ModelGender, names.GetNameRuntimeHash(worn), names.GetNameRuntimeHash(Armband));
            CreateEffectOnModelPoint(model, effectPath, ArmbandPoint, fit.PositionOffset, fit.RotationOffset, default, true, -1);
        }
        catch (Exception e)
        {
            // The callback hears of the failure first, then the same exception goes on to the
            // caller, who has to expect both.
            onException?.Invoke(e);
            throw;
        }
    }

    /// <summary>
    /// Assigns only if ContextOf finds the effect; for other numbers the call does nothing.
    /// </summary>
    public void SetEffectPosition(long uuid, float x, float y, float z) => ContextOf(uuid)?.Position = new(x, y, z);

    public void SetEffectRotate(long uuid, float x, float y, float z) => ContextOf(uuid)?.Rotation = Quaternion.Euler(x, y, z);

    /// <summary>
    /// Takes over position and angles only; the scale stored with the place is not applied here.
    /// </summary>
    public void SetEffectInfo(long uuid, string key)
    {
        if (effectPlaces_ && effectPlaces_!.effectInfoDict_.TryGetValue(key, out var place) && ContextOf(uuid) is { } context)
            (context.Position, context.Rotation) = (place.pos, Quaternion.Euler(place.rot));
    }

    public void SetEffectVisible(long uuid, bool visible) => ZEffectManager.Instance.SetEffectVisible(uuid, visible);

    public void SetEffectParent(long uuid, Transform? parent) => ZEffectManager.Instance.SetEffectParent(uuid, parent);

    /// <summary>
    /// Works for effects on models as well: taking an unlisted number out of effects_ changes
    /// nothing, and the manager is asked in either case.
    /// </summary>
    public void ClearEffect(long uuid)
    {
        effects_.Remove(uuid);
        ZEffectManager.Instance.RemoveEffect(uuid);
    }

    void ClearEffects()
    {
        // Calls the manager directly, because ClearEffect would change the list during the loop,
        // which throws.
        foreach (var effect in effects_)
            ZEffectManager.Instance.RemoveEffect(effect);
        effects_.Clear();
    }

    /// <summary>Null for effects that do not stand on the stage or are over.</summary>
    EffectContext? ContextOf(long uuid) => effects_.Contains(uuid) ? ZEffectManager.Instance.GetEffectContext(uuid) : null;

    /// <summary>
    /// The context is rented, so each caller passes it on to AddEffect, directly or through Play.
    /// </summary>
    static EffectContext Describe(string path, float time)
    {
        var context = EffectContext.Rent(path, EEffectType.Normal, EShowInfoType.EAttack);
        (context.DestroyTime, context.IgnoreCullingLimit) = (time, true);
        return context;
    }

    void PlaceOnStage(EffectContext context, Vector3 pos, Vector3 scale, Vector3 rot) =>
        (context.Parent, context.Offset, context.Scale, context.Rotation, context.Layer) = (Present?.Transform, pos, scale, Quaternion.Euler(rot), ZLayerUtils.LAYER_UNREALSCENE);

    long Play(EffectContext context)
    {
        var uid = ZEffectManager.Instance.AddEffect(context);
        // 0 means that no effect was started, so it must not get into the list.
        if (uid != 0)
            effects_.Add(uid);
        return uid;
    }
}
