/*
 * Plays lists of states or clips on the body or arm layer, one entry after the other. The public
 * methods choose the layer and hand over to PlayStateSeq or PlayClipsSeq, which fill the layer's
 * Sequence and start its first entry through PlayNext. When a state ends, PlayNext is asked again,
 * as in OnUpperStateEnd, until it returns false. A list that is null or empty changes nothing, so
 * what plays goes on.
 */
using DAraz.Pool.Collections;
using Orvex.ZAnim;

namespace Orvex.ZGame;

// One after the other.
partial class ZAnimController
{
    public void PlayBaseStateSeq(ZList<EAnimBase>? states, ZList<float>? normalizedTimes = null, ZList<Vector2>? sparams = null, float timeOffset = -1, bool lastStayLastFrame = false, bool frozenRecovery = false) =>
        PlayStateSeq(Base, states, normalizedTimes, sparams, timeOffset, lastStayLastFrame, frozenRecovery);

    public void PlayUpperStateSeq(ZList<EAnimUpper>? states, ZList<float>? normalizedTimes = null, ZList<Vector2>? sparams = null, float timeOffset = -1, bool lastStayLastFrame = false, bool frozenRecovery = false) =>
        PlayStateSeq(Upper, states, normalizedTimes, sparams, timeOffset, lastStayLastFrame, frozenRecovery);

    public void PlayBaseClipsSeq(ZList<string>? clipNames, float fadeDuration = 0.2f, ZList<float>? normalizedTimes = null, float timeOffset = 0,
        ZList<bool>? isBlendables = null, bool lastStayLastFrame = false, bool frozenRecovery = false) =>
        PlayClipsSeq(Base, clipNames, fadeDuration, normalizedTimes, timeOffset, isBlendables, lastStayLastFrame, frozenRecovery);

    public void PlayUpperClipsSeq(ZList<string>? clipNames, float fadeDuration = 0.2f, ZList<float>? normalizedTimes = null, float timeOffset = 0, bool lastStayLastFrame = false, bool frozenRecovery = false) =>
        PlayClipsSeq(Upper, clipNames, fadeDuration, normalizedTimes, timeOffset, null, lastStayLastFrame, frozenRecovery);

    void PlayStateSeq<T>(AnimLayerPlay layer, ZList<T>? states, ZList<float>? normalizedTimes, ZList<Vector2>? sparams, float timeOffset, bool lastStayLastFrame, bool frozenRecovery) where T : unmanaged, Enum
    {
        if (!Enabled || states is not { Count: > 0 })
            return;
        ClearClipList(layer.Layer);
        SetLayer(layer.Layer);
        // Begin has to come before PlayNext, which takes its entry from the Sequence and not from
        // the lists given here.
        layer.Sequence.Begin(states, normalizedTimes, sparams, timeOffset, lastStayLastFrame);
        PlayNext(layer, frozenRecovery);
    }

    void PlayClipsSeq(AnimLayerPlay layer, ZList<string>? clipNames, float fade, ZList<float>? normalizedTimes, float timeOffset, ZList<bool>? isBlendables, bool lastStayLastFrame, bool frozenRecovery)
    {
        if (!Enabled || clipNames is not { Count: > 0 })
            return;
        // Not awaited: the first entry is started in this same call, whether or not the clips have
        // been loaded.
        PreloadClipList(layer.Layer, clipNames).Forget();
        SetLayer(layer.Layer);
        layer.Sequence.Begin(clipNames, normalizedTimes, isBlendables, fade, timeOffset, lastStayLastFrame);
        PlayNext(layer, frozenRecovery);
    }

    /// <returns>whether something follows</returns>
    bool PlayNext(AnimLayerPlay layer, bool frozenRecovery = false)
    {
        if (!layer.Sequence.TryTake(out var next, out var start, frozenRecovery))
            return false;
        // A clip name marks an entry from a clip list; without one, State holds the enum's number
        // and is cast back for the layer. For the arms, the fade of -1 leaves the choice to the
        // tables, the transition or the default in CalFadeDuration.
        if (next.ClipName != null)
            PlayManual(layer, next.ClipName, layer.Sequence.Fade, next.IsBlendable, start);
        else if (layer == Base)
            PlayBase((EAnimBase)next.State, next.Param, -1, start);
        else
            PlayUpper((EAnimUpper)next.State, next.Param, -1, start);
        return true;
    }
}
