using DAraz.Pool.Collections;
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

// Effects on the materials of a model.
public static partial class EntityAttrExtensions
{
    /// <summary>False for a model that does not glow.</summary>
    public static bool TryGetModelEmissionColor(this ZModel model, out Color color)
    {
        color = model.GetModelEmissionColor();
        return color != default;
    }

    public static void SetAttrModelDissolution(this ZModel model, uint renderType, float value, Color color, bool applyColor, bool notifyNow = false)
    {
        using var writer = model.PureComponents.Write<ModelDissolutionComponent>(notifyNow ? WriteNotify.Now : WriteNotify.Delay);
        writer.Value = new() { RendererType = renderType, Value = value, Color = color, ApplyColor = applyColor };
    }

    public static void ReSetAttrEffectSpecialDissolution(this ZModel model) => model.PureComponents.Get<EffectSpecialDissolutionComponent>() = default;

    /// <summary>The outline that shows on renderers with all of these bits.</summary>
    public static ModelOutlineData GetAttrModelOutline(this ZModel model, uint renderMask) => model.GetAttrModelOutline().GetData(renderMask);

    /// <summary>Asks for an outline, or changes what was asked for. The weightiest request shows.</summary>
    /// <param name="index">what an earlier call returned; -1 for a new request</param>
    /// <param name="onlyUpdatePower">spares the renderers the rest</param>
    /// <returns>the place of the request, for later calls; outside of 0 to 9 if there was none left</returns>
    public static int SetAttrModelOutline(this ZModel model, uint renderMask, ModelOutlineData data, int index = -1, bool onlyUpdatePower = false)
    {
        using var writer = model.PureComponents.Write<ModelOutlineComponent>(onlyUpdatePower ? WriteNotify.No : WriteNotify.Delay);
        var masks = writer.Value.RenderMaskDataDict ??= SimpleDictionary<uint, ZMixItem<ModelOutlineData>>.Rent();
        if (!masks.TryGetValue(renderMask, out var mix))
            mix = new(EMixOperator.MaxWeight);
        index = mix.SetValue(data, index, data.Weight);
        masks[renderMask] = mix;
        if (onlyUpdatePower)
            model.PureComponents.Write<ModelOutlinePowerComponent>().Dispose();
        return index;
    }

    public static void SetAttrModelOutlineRemove(this ZModel model, uint renderMask, int index)
    {
        using var writer = model.PureComponents.Write<ModelOutlineComponent>();
        if (writer.Value.RenderMaskDataDict is not { } masks || !masks.TryGetValue(renderMask, out var mix))
            return;
        mix.Remove(index);
        if (mix.Count > 0)
        {
            masks[renderMask] = mix;
            return;
        }
        mix.Dispose();
        masks.Remove(renderMask);
        if (masks.Count == 0)
            writer.Value.Dispose();
    }

    public static void SetAttrModelOutlineShape(this ZModel model, uint renderType, Vector4 color, float weight) =>
        SetOutlineShape(model, new(renderType, color, weight, true));

    /// <summary>Ends the outline.</summary>
    public static void SetAttrModelOutlineShape(this ZModel model, uint renderType) => SetOutlineShape(model, new(renderType, default, 1, false));

    static void SetOutlineShape(ZModel model, ModelOutlineShapeComponent shape)
    {
        if (!model.PureComponents.Has<ModelOutlineShapeComponent>())
            return;
        using var writer = model.PureComponents.Write<ModelOutlineShapeComponent>();
        writer.Value = shape;
    }
}
