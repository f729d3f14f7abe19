/*
 * Plays the additive layer of a body from the additive data of its model, either as a state or as
 * a named clip.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The same for what is laid over both.</summary>
[RegisterService]
public sealed class AnimAdditiveAttrWatcherSystem : ZSystemBase
{
    public AnimAdditiveAttrWatcherSystem(IPureEntityQuery<ModelAttrAnimAdditiveComponent> query) => query.Follow<ModelAttrAnimAdditiveComponent>(this, OnAttrChanged);

    static void OnAttrChanged(ZModel model)
    {
        if (model.GetMovingBody() is not { } body || model.GetAttrAnimAdditive() is not { } data)
            return;
        // An empty clip name selects the state; fade, mask index and layer weight are used for a
        // named clip alone.
        if (string.IsNullOrEmpty(data.clipName))
            body.PlayAdditiveState(data.state, data.normalizedTime, data.param, data.startTime);
        else
            body.PlayManualClip(data.clipName, EAnimLayer.AdditiveLayer, data.fadeDuration, data.normalizedTime, false, false, data.maskIndex, data.layerWeight, data.startTime);
    }
}
