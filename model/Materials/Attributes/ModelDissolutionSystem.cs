using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets models dissolve into nothing and come back.</summary>
[RegisterService]
public sealed class ModelDissolutionSystem : ZSystemBase
{
    public ModelDissolutionSystem(IPureEntityQuery<ModelDissolutionComponent, EffectDissolutionComponent, EffectSpecialDissolutionComponent> query) =>
        query.Follow<ModelDissolutionComponent>(this, onModelChange);

    static void onModelChange(ZModel model)
    {
        if (model.RenderComp is not { } renderers)
            return;
        var dissolution = model.PureComponents.Get<ModelDissolutionComponent>();
        if (dissolution.ApplyColor)
            renderers.SetDissolution(dissolution.Value, dissolution.Color, dissolution.RendererType);
        else
            renderers.SetDissolution(dissolution.Value, dissolution.RendererType);
        if (model.IsBoss)
            renderers.SetBossDissolution(dissolution.Value);
    }
}
