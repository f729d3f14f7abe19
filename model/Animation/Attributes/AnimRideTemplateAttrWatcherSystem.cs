/*
 * Gives a character's body the fade config and template for riding that its attributes name.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Characters move in another way while they ride.</summary>
[RegisterService]
public sealed class AnimRideTemplateAttrWatcherSystem : ZSystemBase
{
    public AnimRideTemplateAttrWatcherSystem(IPureEntityQuery<ModelAttrAnimRideTemplateComponent> query) => query.Follow<ModelAttrAnimRideTemplateComponent>(this, OnAttrChanged);

    static void OnAttrChanged(ZModel model)
    {
        if (model is not { EntType: EEntityType.EntChar } || model.AnimComp is not { } body)
            return;
        // Neither load is awaited, so they may finish in either order; the true below replays the
        // current state once the template has changed.
        body.LoadFadeConfig(EAnimTemplateType.ERide, model.GetAttrAnimRideTemplateFade()).Forget();
        body.LoadRideTemplate(model.GetAttrAnimRideTemplate(), true).Forget();
    }
}
