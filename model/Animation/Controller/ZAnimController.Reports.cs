/*
 * Tells the registered callbacks when a layer starts a state, finishes a round or falls silent.
 * Begin and the end handlers call Report directly, while looping states come through OnLoopEnd,
 * which either reports the round or, if the layer's sequence ends with it, runs the layer's end
 * handler.
 */
using Halvor;
using Halvor.Table;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

// Others hear what the body does.
partial class ZAnimController
{
    void OnLoopEnd(AnimLayerPlay layer)
    {
        if (layer.State is not { } state)
            return;
        if (state.IsStopped)
        {
            state.OnEnd = null;
            return;
        }
        // Moves the end to the next whole round, so that the following one is noticed too: at 2.03
        // it becomes 3.
        state.NormalizedEndTime = MathF.Floor(state.NormalizedTime) + 1;
        if (layer.Sequence.EndsRound)
            layer.OnEnd();
        else
            Report(layer.Layer, true, state);
    }

    void Report(EAnimLayer layer, bool isLoopEnd, PlayState? state)
    {
        if (onControllerStateChange_.Count == 0)
            return;
        var normalizedTime = isLoopEnd || state == null ? 0 : state.IsLooping ? Mathf.Repeat(state.NormalizedTime, 1) : Mathf.Clamp01(state.NormalizedTime);
        var clip = MainClipName(state);
        this.Tell(onControllerStateChange_, layer, isLoopEnd, normalizedTime, state?.Length ?? 0, clip);
    }

    /// <summary>That of the clip which can be made out in a mix; empty if none can.</summary>
    static string MainClipName(PlayState? state)
    {
        switch (state)
        {
            case ClipPlayState:
                return ClipNameOf(state);
            case LinearMixState or DirectionalMixState:
                var weight = state is LinearMixState ? ZGlobalMgr<Global>.Instance.LinearActionStateShowWeight : ZGlobalMgr<Global>.Instance.Mix2DActionStateShowWeight;
                // The first child in order that reaches the weight is taken, which need not be the
                // heaviest.
                foreach (var child in ((MixPlayState)state).Children)
                    if (child is ClipPlayState && child.Weight >= weight)
                        return ClipNameOf(child);
                return "";
            default:
                return "";
        }
    }
}
