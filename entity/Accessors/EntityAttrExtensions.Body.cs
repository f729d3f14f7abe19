/*
 * Sets the scale of an entity and reads the scale and heights of its model. Go heights are stored
 * unscaled and pass through Scaled, which multiplies them by the model's own scale and the riding
 * adjustment; the logic height is given as stored. A scale that is missing or about 0 counts as 1.
 * The Try forms also tell whether a value was there, while the plain ones only fall back to a
 * default.
 */
using DAraz;
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

// Sizes of bodies. Some are stored unscaled and read as the model stands there.
public static partial class EntityAttrExtensions
{
    public static void SetAttrScale(this ZEntity entity, float scale, WriteNotify notify)
    {
        // NaN or infinity would spread into whatever is multiplied by the scale, so it is logged
        // and replaced by 1.
        if (!float.IsFinite(scale))
        {
            ZDebug.LogError("[SetAttrScale] Invalid Float:{0}", scale);
            scale = 1;
        }
        // A scale that is practically the same is not written, so no change is announced for it.
        if (Mathf.Approximately(entity.GetAttrScale(), scale))
            return;
        using var writer = entity.PureComponents.Write<AttrScaleComponent>(notify);
        writer.Value.Scale = scale;
    }

    public static float GetAttrGoHeight(this ZModel model) => model.TryGetAttrGoHeight(out var height) ? height : 0;

    public static bool TryGetAttrGoHeight(this ZModel model, out float height) =>
        Scaled(model, model.PureComponents.Get<ModelAttrGoColliderComponent>().Height, out height);

    public static float GetAttrGoNormalHeight(this ZModel model) => model.TryGetAttrGoNormalHeight(out var height) ? height : 0;

    /// <summary>
    /// Null stands for a missing component here, which lets Scaled tell it from a stored height of
    /// 0.
    /// </summary>
    public static bool TryGetAttrGoNormalHeight(this ZModel model, out float height) =>
        Scaled(model, model.PureComponents.Has<ModelAttrGoNormalHeightComponent>() ? model.PureComponents.Get<ModelAttrGoNormalHeightComponent>().Value : null, out height);

    /// <summary>As stored, whatever the scale.</summary>
    public static bool TryGetAttrLogicHeight(this ZModel model, out float height)
    {
        var has = model.PureComponents.Has<ModelAttrLogicHeightComponent>();
        height = has ? model.PureComponents.Get<ModelAttrLogicHeightComponent>().Value : 0;
        return has;
    }

    public static float GetAttrGoScale(this ZModel model)
    {
        // The result can be ignored, since the scale is already 1 when there is none.
        model.TryGetAttrGoScale(out var scale);
        return scale;
    }

    /// <summary>A model without scale has the scale 1.</summary>
    public static bool TryGetAttrGoScale(this ZModel model, out float scale)
    {
        // A missing component and a stored 0 end the same way: scale 1 and false.
        scale = model.PureComponents.Has<ModelAttrGoScaleComponent>() ? model.PureComponents.Get<ModelAttrGoScaleComponent>().Value : 0;
        if (!Mathf.Approximately(scale, 0))
            return true;
        scale = 1;
        return false;
    }

    /// <summary>What riding adds to the scale.</summary>
    public static float GetAttrGoScaleRideAdjust(this ZModel model) =>
        model.PureComponents.Has<ModelAttrGoScaleRideAdjustComponent>()
        && model.PureComponents.Get<ModelAttrGoScaleRideAdjustComponent>().Value is var adjust && !Mathf.Approximately(adjust, 0) ? adjust : 1;

    public static float GetAttrGoScaleFinal(this ZModel model) => model.GetAttrGoScale() * model.GetAttrGoScaleRideAdjust();

    /// <summary>
    /// The result speaks of the model's own scale alone: without one but with a riding adjustment
    /// of 1.2, the scale is 1.2 and the result false.
    /// </summary>
    public static bool TryGetAttrGoScaleFinal(this ZModel model, out float scale)
    {
        var has = model.TryGetAttrGoScale(out scale);
        scale *= model.GetAttrGoScaleRideAdjust();
        return has;
    }

    static bool Scaled(ZModel model, float? stored, out float value)
    {
        // A null height stays null through the product and becomes 0. A stored 1.8 with scale 2
        // and riding adjustment 1.5 gives 1.8 * 3 = 5.4.
        value = stored * model.GetAttrGoScaleFinal() ?? 0;
        return stored != null;
    }
}
