/*
 * Turns the states of the layers into a flat list of clips with time, weight and mask. For each
 * layer with weight, Collect adds the clips of the next state and then those of the current one,
 * and only then has Complete set the shares, since these depend on whether both gave clips. Add
 * leaves a clip its weight within its state, which Complete multiplies.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Lists the clips that have a part in the present pose.</summary>
static class LayerMotions
{
    public static void Collect(ReadOnlySpan<AnimatorControllerLayerComponent> layers, DynamicBuffer<AnimationToProcessComponent> into)
    {
        into.Clear();
        foreach (ref readonly var layer in layers)
        {
            if (layer.weight == 0)
                continue;
            var (first, part) = (into.Length, layer.transitionDuration is var t and > 0 ? t : 0);
            Add(layer.dstState, into);
            var middle = into.Length;
            Add(layer.srcState, into);
            // Goes by clips that were added, not by states: one whose clips are missing counts as
            // absent.
            var (hasNext, hasCurrent) = (middle > first, into.Length > middle);
            // Of two that change they share the layer. One alone takes the layer in or out with it.
            Complete(into.AsSpan()[first..middle], layer, layer.dstState, hasCurrent ? part : 1, hasCurrent ? 1 : part);
            // With 0.25 of the change done, two states weigh 0.25 and 0.75 in a full layer. The
            // current one alone keeps its weights, and the layer goes down to 0.75.
            Complete(into.AsSpan()[middle..], layer, layer.srcState, hasNext ? 1 - part : 1, hasNext ? 1 : 1 - part);
        }
    }

    static void Add(in RuntimeStateData state, DynamicBuffer<AnimationToProcessComponent> into)
    {
        if (state.type == AnimationStateType.AnimationClip)
            Add(state, 0, 1, into);
        else if (state.type != AnimationStateType.None)
        {
            Span<MotionIndexAndWeight> motions = stackalloc MotionIndexAndWeight[ControllerUtils.MostMotions];
            foreach (var (motion, weight) in ControllerUtils.GetCurrentMotions(ref state.statePtr.Value, state.parameters, motions))
                Add(state, motion, weight, into);
        }
    }

    static void Add(in RuntimeStateData state, int motion, float weight, DynamicBuffer<AnimationToProcessComponent> into)
    {
        // Drops entries of weight 0, which a mix along one line can give. Time keeps its whole
        // rounds.
        if (weight > 0 && (uint)motion < (uint)state.clipPtrs.Length && state.clipPtrs[motion].IsCreated)
            into.Add(new() { weight = weight, time = (float)state.normalizedDuration, animation = state.clipPtrs[motion], stateID = state.stateID });
    }

    static void Complete(Span<AnimationToProcessComponent> motions, in AnimatorControllerLayerComponent layer, in RuntimeStateData state, float share, float layerShare)
    {
        if (motions.IsEmpty)
            return;
        ref var controller = ref layer.ctrlPtr.Value;
        ref var blob = ref controller.layers[layer.layerIndex];
        // A state's own mask goes before that of the layer. Below 0, the index is too large as
        // uint, and the layer's is taken.
        var mask = (uint)state.overrideAvatarMaskIndex < (uint)controller.avatarMasks.Length ? state.overrideAvatarMaskIndex : blob.avatarMaskIndex;
        foreach (ref var motion in motions)
        {
            if (mask >= 0)
                motion.avatarMask = ExternalBlobPtr<AvatarMaskBlob>.Create(ref controller.avatarMasks[mask]);
            (motion.blendMode, motion.layerIndex, motion.layerWeight) = (blob.blendingMode, layer.layerIndex, layerShare * layer.weight);
            motion.weight *= share;
        }
    }
}
