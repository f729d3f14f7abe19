/*
 * Applies the asked changes to animator layers: first speeds and weights, then new states, then
 * state parameters. A layer holds a srcState and the dstState it fades to, and Play decides what
 * becomes of both when a new state comes in. What happens to states goes as events into the body's
 * buffer, which ECSModelPostSystem tells and clears later in the frame. The order matters: Play
 * reads the controller speed just set, and MixStates can match states just begun.
 */
using VeltEngine.Entities;
using static Orvex.ZGame.AnimatorControllerEventComponent;

namespace Orvex.ZGame;

// New states take the place of those that play, at once or little by little.
partial class ECSModelSyncSystem
{
    void SetLayers()
    {
        // A layer below 0 means the whole controller, of which only the speed is taken; a layer
        // past the end is ignored.
        foreach (var ((uid, layer), to) in Asked.syncAnimatorLayerMap)
            if (TryFind(uid, out var entity))
                if (layer < 0)
                    Store.Lookup<AnimatorControllerComponent>()[entity].speed = to.speed;
                else if (Store.Buffer<AnimatorControllerLayerComponent>(entity) is var layers && layer < layers.Length)
                    (layers[layer].weight, layers[layer].speed) = (to.weight, to.speed);
    }

    void PlayStates()
    {
        foreach (var ((uid, index), asked) in Asked.syncPlayAnimationMap)
        {
            if (!TryFind(uid, out var entity))
                continue;
            var layers = Store.Buffer<AnimatorControllerLayerComponent>(entity);
            var events = Store.Buffer<AnimatorControllerEventComponent>(entity);
            // What is never played holds nothing.
            if ((uint)index >= (uint)layers.Length || !Store.IsEnabled<AnimatorControllerComponent>(entity))
                events.Add(new(asked.runtimeState.stateID, EventType.StateRelease, index));
            else
                Play(ref layers[index], events, asked, Store.Get<AnimatorControllerComponent>(entity).speed);
        }
    }

    /// <summary>Those that have just begun may be meant, too.</summary>
    void MixStates()
    {
        foreach (var ((uid, state), to) in Asked.syncAnimatorStateMap)
            if (TryFind(uid, out var entity))
                foreach (ref var layer in Store.Buffer<AnimatorControllerLayerComponent>(entity).AsSpan())
                    if (layer.srcState.stateID == state)
                        layer.srcState.parameters = to.stateParams;
                    else if (layer.dstState.stateID == state)
                        layer.dstState.parameters = to.stateParams;
    }

    static void Play(ref AnimatorControllerLayerComponent layer, DynamicBuffer<AnimatorControllerEventComponent> events, in ECSModelPlayAnimationData asked, float pace)
    {
        (layer.weight, layer.speed, layer.transitionDuration) = (asked.weight, asked.speed, 0);
        var state = asked.runtimeState;
        state.normalizedDuration = state.normalizedDuration > 0 ? state.normalizedDuration : 0;
        var at = layer.layerIndex;
        // A fade would not move on at a speed of zero or below, so it needs both factors. Asking
        // for C while A fades to B releases A and leaves B fading to C, with neither exit nor
        // enter told here.
        if (pace * asked.speed > 0 && state.fadeDuration > 0)
        {
            if (layer.dstState.IsValid)
            {
                if (layer.srcState.IsValid)
                    events.Add(new(layer.srcState.stateID, EventType.StateRelease, at));
                layer.srcState = layer.dstState;
            }
            layer.dstState = state;
        }
        else
        {
            // In the same case without a fade, A gets exit and release, B only release, and C
            // enter.
            if (layer.srcState.IsValid)
            {
                events.Add(new(layer.srcState.stateID, EventType.StateExit, at));
                events.Add(new(layer.srcState.stateID, EventType.StateRelease, at));
            }
            if (layer.dstState.IsValid)
                events.Add(new(layer.dstState.stateID, EventType.StateRelease, at));
            (layer.srcState, layer.dstState) = (state, default);
            events.Add(new(state.stateID, EventType.StateEnter, at));
        }
        // A state that starts at or past its end, such as at 1 with an end of 1, is told as
        // finished at once.
        if (!state.isLooping && state.normalizedDuration >= state.normalizedEndTime)
            events.Add(new(state.stateID, EventType.StateFinished, at));
    }
}
