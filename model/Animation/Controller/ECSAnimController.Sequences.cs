/*
 * Plays several states or clips one after the other on the base or upper layer. BeginSequence
 * empties what waited, the steps from the second on are queued, and the first is played at once
 * through PlayBase, PlayUpper or PlayManual. The later steps are taken when the layer's current
 * one ends, in OnBaseStateEnd or OnUpperStateEnd.
 */
using DAraz.Pool.Collections;
using Orvex.ZAnim;

namespace Orvex.ZGame;

// One after the other.
partial class ECSAnimController
{
    public void PlayBaseStateSeq(ZList<EAnimBase>? states, ZList<float>? normalizedTimes = null, ZList<Vector2>? sparams = null, float timeOffset = -1, bool lastStayLastFrame = false, bool frozenRecovery = false)
    {
        // An empty or missing list changes nothing; what plays or waits goes on.
        if (!Enabled || states is not { Count: > 0 })
            return;
        BeginSequence(Base, timeOffset, -1);
        // The steps are queued before the first is played, because that one may be over at once
        // and its end already looks for the next.
        for (var i = 1; i < states.Count; i++)
            Base.Sequence.Enqueue(new((int)states[i], At(sparams, i, default), null, false, lastStayLastFrame && i == states.Count - 1, At(normalizedTimes, i, -1)));
        // Only the last step may hold its last frame, so the first one does so only if it is
        // alone.
        PlayBase(states[0], At(sparams, 0, default), -1, new(At(normalizedTimes, 0, -1), timeOffset, lastStayLastFrame && states.Count == 1, frozenRecovery));
    }

    public void PlayUpperStateSeq(ZList<EAnimUpper>? states, ZList<float>? normalizedTimes = null, ZList<Vector2>? sparams = null, float timeOffset = -1, bool lastStayLastFrame = false, bool frozenRecovery = false)
    {
        if (!Enabled || states is not { Count: > 0 })
            return;
        BeginSequence(Upper, timeOffset, -1);
        for (var i = 1; i < states.Count; i++)
            Upper.Sequence.Enqueue(new((int)states[i], At(sparams, i, default), null, false, lastStayLastFrame && i == states.Count - 1, At(normalizedTimes, i, -1)));
        // The fade of -1 leaves the choice to CalFadeDuration: the tables, then the transition,
        // then DefaultFade.
        PlayUpper(states[0], At(sparams, 0, default), -1, new(At(normalizedTimes, 0, -1), timeOffset, lastStayLastFrame && states.Count == 1, frozenRecovery));
    }

    public void PlayBaseClipsSeq(ZList<string>? clipNames, float fadeDuration = 0.2f, ZList<float>? normalizedTimes = null, float timeOffset = 0,
        ZList<bool>? isBlendables = null, bool lastStayLastFrame = false, bool frozenRecovery = false) =>
        PlayClipsSeq(Base, clipNames, fadeDuration, normalizedTimes, timeOffset, isBlendables, lastStayLastFrame, frozenRecovery);

    /// <summary>
    /// No blendable flags are passed, since PlayManual writes them down for the base layer only.
    /// </summary>
    public void PlayUpperClipsSeq(ZList<string>? clipNames, float fadeDuration = 0.2f, ZList<float>? normalizedTimes = null, float timeOffset = 0, bool lastStayLastFrame = false, bool frozenRecovery = false) =>
        PlayClipsSeq(Upper, clipNames, fadeDuration, normalizedTimes, timeOffset, null, lastStayLastFrame, frozenRecovery);

    void PlayClipsSeq(ECSLayerPlay layer, ZList<string>? clipNames, float fade, ZList<float>? normalizedTimes, float timeOffset, ZList<bool>? isBlendables, bool lastStayLastFrame, bool frozenRecovery)
    {
        if (!Enabled || clipNames is not { Count: > 0 })
            return;
        BeginSequence(layer, timeOffset, fade);
        // Has to come after BeginSequence, which releases the clips of the layer. It is not waited
        // for; the first clip loads on its own.
        PreloadClipList(layer.Layer, clipNames).Forget();
        // A missing name becomes "" and not null, because EndsRound takes a step with a null name
        // for a state and would cut a looping clip short for it.
        for (var i = 1; i < clipNames.Count; i++)
            layer.Sequence.Enqueue(new(0, default, clipNames[i] ?? "", At(isBlendables, i, false), lastStayLastFrame && i == clipNames.Count - 1, At(normalizedTimes, i, -1)));
        PlayManual(layer, clipNames[0], fade, At(isBlendables, 0, false), new(At(normalizedTimes, 0, -1), timeOffset, lastStayLastFrame && clipNames.Count == 1, frozenRecovery));
    }

    void BeginSequence(ECSLayerPlay layer, float timeOffset, float fade)
    {
        ClearClipList(layer.Layer);
        layer.Sequence.Clear();
        (layer.SequenceOffset, layer.SequenceFade) = (timeOffset, fade);
    }

    /// <summary>A sequence that began late catches up: each step takes its part of the delay.</summary>
    static void TakeFromOffset(ECSLayerPlay layer, in ECSAnimState state, in PlayStart start)
    {
        if (layer.SequenceOffset > 0 && !start.FrozenRecovery)
            layer.SequenceOffset = Math.Max(0, layer.SequenceOffset - Math.Min(Math.Max(start.TimeOffset, 0), state.length));
    }

    /// <summary>
    /// Lists beside the main one may be missing or shorter: with three states and two times, the
    /// third gets the fallback. The index must not be negative.
    /// </summary>
    static T At<T>(ZList<T>? list, int index, T otherwise) => list != null && index < list.Count ? list[index] : otherwise;
}
