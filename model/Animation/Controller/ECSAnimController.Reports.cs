/*
 * Tells the registered callbacks what a layer plays and finds the clip name that goes with it.
 * Report is called when a state begins, when a loop ends and when the upper or additive layer
 * stops. ClipNameOf takes the name from controllerState_ for single clips and from the motion for
 * states; CalFadeDuration uses it too, to look up fades.
 */
using Halvor;
using Halvor.Table;
using VeltEngine;

namespace Orvex.ZGame;

// Others hear what the body does.
partial class ECSAnimController
{
    /// <summary>Bodies tell in each round what they play.</summary>
    static readonly Dictionary<FixedString128, string> clipNames_ = [];

    void Report(EAnimLayer layer, bool isLoopEnd, in ECSAnimState state)
    {
        // Without listeners the search for the clip name is saved.
        if (onControllerStateChange_.Count == 0)
            return;
        // Only the share of the present round is told: 2.3 becomes 0.3, and a negative time that
        // means "not given" becomes 0.
        var normalizedTime = isLoopEnd ? 0 : Mathf.Repeat(Math.Max(state.normalizedTime, 0), 1);
        // An empty state has no blob, so ClipNameOf must not be asked about it.
        var clip = state.isValid ? ClipNameOf(layers_[(int)layer], state, false) : "";
        this.Tell(onControllerStateChange_, layer, isLoopEnd, normalizedTime, state.length, clip);
    }

    /// <summary>That of the clip which can be made out in a mix; empty if none can.</summary>
    string ClipNameOf(ECSLayerPlay layer, in ECSAnimState state, bool isLast)
    {
        if (state.transition.clipPtr.IsCreated)
        {
            // A loaded clip does not bring its name along. CalFadeDuration asks with isLast for
            // the state being left, because controllerState_ has moved on by then.
            ref var now = ref controllerState_;
            return FullClipName(layer.Layer switch
            {
                EAnimLayer.BaseLayer => isLast ? now.baseClipNameLast : now.baseClipName,
                EAnimLayer.UpperLayer => isLast ? now.upperClipNameLast : now.upperClipName,
                _ => isLast ? now.addiClipNameLast : now.addiClipName,
            }) ?? "";
        }
        ref var motion = ref state.transition.statePtr.Value.motion;
        if (motion.type is AnimationStateType.None or AnimationStateType.AnimationClip)
            return TextOf(motion.clipName);
        var least = motion.type == AnimationStateType.BlendTree1D ? ZGlobalMgr<Global>.Instance.LinearActionStateShowWeight : ZGlobalMgr<Global>.Instance.Mix2DActionStateShowWeight;
        Span<MotionIndexAndWeight> motions = stackalloc MotionIndexAndWeight[ControllerUtils.MostMotions];
        // The first child that reaches the least weight wins, not the heaviest: with 0.25 as
        // least, weights of 0.3 and 0.7 give the first.
        foreach (var (child, weight) in ControllerUtils.GetCurrentMotions(ref state.transition.statePtr.Value, state.parameters, motions))
            if (weight >= least)
                return TextOf(motion.childMotions[child].clipName);
        return "";
    }

    static string TextOf(in FixedString128 name)
    {
        if (!clipNames_.TryGetValue(name, out var text))
            clipNames_[name] = text = name.ToString();
        return text;
    }
}
