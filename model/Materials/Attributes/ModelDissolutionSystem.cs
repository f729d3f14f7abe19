/*
 * Follows three components and carries their values to what they concern: the model's renderers
 * and weapons, its effects, or one particular effect. Both effect handlers meet in Dissolve, which
 * differs only in the effect id.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets models dissolve into nothing and come back.</summary>
[RegisterService]
public sealed class ModelDissolutionSystem : ZSystemBase
{
    public ModelDissolutionSystem(IPureEntityQuery<ModelDissolutionComponent, EffectDissolutionComponent, EffectSpecialDissolutionComponent> query)
    {
        query.Follow<ModelDissolutionComponent>(this, onModelChange);
        query.Follow<EffectDissolutionComponent>(this, onEffectChange);
        query.Follow<EffectSpecialDissolutionComponent>(this, onSpecialChange);
    }

    static void onModelChange(ZModel model)
    {
        // Without renderers the weapons and the shadow are skipped too.
        if (model.RenderComp is not { } renderers)
            return;
        var dissolution = model.PureComponents.Get<ModelDissolutionComponent>();
        // The colour reaches the renderers only if asked for, but the weapons below get it either
        // way.
        if (dissolution.ApplyColor)
            renderers.SetDissolution(dissolution.Value, dissolution.Color, dissolution.RendererType);
        else
            renderers.SetDissolution(dissolution.Value, dissolution.RendererType);
        // RendererType is a bit mask, so one change may reach weapon and body together.
        if ((dissolution.RendererType & (uint)EModelRenderMask.Weapon) != 0)
        {
            model.GetZModelComp<WeaponModelComp>()?.SetDissolution(dissolution.Value, dissolution.Color);
            model.GetZModelComp<WeaponEffectComp>()?.SetDissolution(dissolution.Value, dissolution.Color, 0);
        }
        const float mostIsGone = 0.5f;
        // The shadow follows the renderers' power, read after the new value was set, while the
        // value is below 0.5: 0.3 uses that power, 0.5 and above give 0.
        if ((dissolution.RendererType & (uint)EModelRenderMask.BODY) != 0)
            model.ShadowComp?.RefreshSimpleShadowDisappear(dissolution.Value < mostIsGone ? renderers.GetDisappearPower((uint)EModelRenderMask.BODY) : 0);
        if (model.IsBoss)
            renderers.SetBossDissolution(dissolution.Value);
    }

    static void onEffectChange(ZModel model)
    {
        var edge = model.PureComponents.Get<EffectDissolutionComponent>();
        // This component has no effect id, so 0 is passed.
        Dissolve(model, edge.Value, edge.Color, 0);
    }

    static void onSpecialChange(ZModel model)
    {
        var edge = model.PureComponents.Get<EffectSpecialDissolutionComponent>();
        Dissolve(model, edge.Value, edge.Color, edge.EffectId);
    }

    static void Dissolve(ZModel model, float value, Color color, long effectId)
    {
        // Body and weapon effects get the same id; a model may lack either component.
        model.GetZModelComp<EffectComp>()?.SetDissolution(value, color, effectId);
        model.GetZModelComp<WeaponEffectComp>()?.SetDissolution(value, color, effectId);
    }
}
