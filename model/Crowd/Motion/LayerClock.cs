/*
 * Moves the states of a layer on by one frame. Step first lets a waiting next state in where there
 * is no current one, then advances both and the change between them, and tells of ends of rounds
 * and states. Once the change is complete, the current state leaves and Succeed puts the next in
 * its place. Rounds are counted from the length that LengthOf finds, the pace of the body and that
 * of the ground.
 */
using VeltEngine.Entities;
using static Orvex.ZGame.AnimatorControllerEventComponent;

namespace Orvex.ZGame;

/// <summary>Lets time pass for the states of a layer, and tells what happens to them.</summary>
static class LayerClock
{
    /// <summary>No state and no change is shorter.</summary>
    const float Shortest = 0.0001f;

    /// <param name="pace">of the whole body</param>
    /// <param name="ground">what steps go by</param>
    public static void Step(float dt, float pace, in GroundPace ground, ref AnimatorControllerLayerComponent layer, DynamicBuffer<AnimatorControllerEventComponent> events)
    {
        // Comes before the look at the speed, so a state enters even while time stands still.
        if (!layer.srcState.IsValid)
            Succeed(ref layer, events);
        var speed = pace * layer.speed;
        if (!layer.srcState.IsValid || !(speed > 0))
            return;
        var hasNext = layer.dstState.IsValid;
        var before = layer.srcState.normalizedDuration;
        Advance(ref layer.srcState, speed * RateOf(layer.srcState, ground), dt);
        if (hasNext)
        {
            var nextBefore = layer.dstState.normalizedDuration;
            Advance(ref layer.dstState, speed * RateOf(layer.dstState, ground), dt);
            // Counts in shares of the fade: 0.25 seconds at speed 1 take four frames of 0.0625.
            // The pace of the ground has no part in it. A fade of 0 is over in one usual frame.
            layer.transitionDuration += speed * dt / MathF.Max(layer.dstState.fadeDuration, Shortest);
            TellEnd(layer.dstState, nextBefore, layer.layerIndex, events);
        }
        if (layer.srcState.type != AnimationStateType.None)
            TellEnd(layer.srcState, before, layer.layerIndex, events);
        else if (!hasNext)
            layer.srcState = default;
        if (!hasNext || layer.transitionDuration < 1)
            return;
        if (layer.srcState.type != AnimationStateType.None)
        {
            // Exit and release of the old state come before the enter that Succeed adds.
            events.Add(new(layer.srcState.stateID, EventType.StateExit, layer.layerIndex));
            events.Add(new(layer.srcState.stateID, EventType.StateRelease, layer.layerIndex));
        }
        Succeed(ref layer, events);
        // Left at 1 or more, it would have LayerMotions give the new state, now alone, nothing of
        // the layer.
        layer.transitionDuration = 0;
    }

    /// <summary>Seconds of one round; those of a mix follow from its parts.</summary>
    public static float LengthOf(in RuntimeStateData state)
    {
        if (state.type == AnimationStateType.None)
            return 1;
        if (state.type == AnimationStateType.AnimationClip)
            return state.clipPtrs.Length > 0 && state.clipPtrs[0].IsCreated ? state.clipPtrs[0].Value.length : 0;
        var (length, sum) = (0f, 0f);
        Span<MotionIndexAndWeight> motions = stackalloc MotionIndexAndWeight[ControllerUtils.MostMotions];
        foreach (var (motion, weight) in ControllerUtils.GetCurrentMotions(ref state.statePtr.Value, state.parameters, motions))
            if ((uint)motion < (uint)state.clipPtrs.Length && state.clipPtrs[motion].IsCreated)
                (length, sum) = (length + state.clipPtrs[motion].Value.length * weight, sum + weight);
        // Clips of 1 and 2 seconds with weights 0.25 and 0.75 give 1.75. Where a clip is missing,
        // the rest is scaled up: 2 seconds at 0.5 alone give 2.
        return sum > 0 ? length / MathF.Min(sum, 1) : 1;
    }

    /// <summary>
    /// The next state keeps the time it has gathered during the change.
    /// </summary>
    static void Succeed(ref AnimatorControllerLayerComponent layer, DynamicBuffer<AnimatorControllerEventComponent> events)
    {
        (layer.srcState, layer.dstState) = (layer.dstState, default);
        if (layer.srcState.IsValid && layer.srcState.type != AnimationStateType.None)
            events.Add(new(layer.srcState.stateID, EventType.StateEnter, layer.layerIndex));
    }

    static float RateOf(in RuntimeStateData state, in GroundPace ground) => state.statePtr.IsCreated ? ground.RateFor(state.statePtr.Value.groundSpeed) : 1;

    /// <summary>
    /// A clip of 2 seconds at speed 1.5 lasts 1.33, so 0.1 seconds add 0.075 rounds. The lower
    /// bound keeps a length of 0 from dividing by zero.
    /// </summary>
    static void Advance(ref RuntimeStateData state, float speed, float dt) => state.normalizedDuration += dt / (double)MathF.Max(LengthOf(state) / speed, Shortest);

    static void TellEnd(in RuntimeStateData state, double before, int layer, DynamicBuffer<AnimatorControllerEventComponent> events)
    {
        if (state.isLooping)
        {
            // One event, however many rounds have passed: from 0.9 to 3.1 tells once.
            if (Math.Floor(before) < Math.Floor(state.normalizedDuration))
                events.Add(new(state.stateID, EventType.StateLoopEnd, layer));
        }
        else if (state.normalizedEndTime > before && state.normalizedDuration >= state.normalizedEndTime)
            events.Add(new(state.stateID, EventType.StateFinished, layer));
    }
}
