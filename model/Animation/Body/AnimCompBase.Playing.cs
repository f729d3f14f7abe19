/*
 * Turns play requests into calls on the body's controller, in two ways. The public Play methods
 * for single states, clips and sequences pass one request on, with its start time turned into the
 * seconds gone since. PlayCurrentState instead reads the model's attributes anew and starts the
 * base, upper and additive layers in turn, so that a body just loaded catches up. Both go through
 * Ready and do nothing while it is null; a dropped request is not queued. After a change that may
 * touch the base layer, the dynamic bones are told which clip plays.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Util;
using Orvex.ZAnim;

namespace Orvex.ZGame;

// Start times are frame times; negative ones stand for now.
partial class AnimCompBase
{
    public void PlayBaseState(EAnimBase state, float normalizedTime, Vector2 param, float fadeDuration, bool stayLastFrame, double startTime)
    {
        Ready?.PlayBaseState(state, normalizedTime, param, Since(startTime), fadeDuration, stayLastFrame);
        // Reads the clip name from the controller's state, so it has to follow the play call;
        // before it, the bones would be set for the previous clip.
        refreshDynamicBoneClip();
    }

    /// <summary>
    /// The bones go by the base clip alone, so a change of the upper layer does not refresh them.
    /// </summary>
    public void PlayUpperState(EAnimUpper state, float normalizedTime, Vector2 param, float fadeDuration, bool stayLastFrame, double startTime) =>
        Ready?.PlayUpperState(state, normalizedTime, param, Since(startTime), fadeDuration, stayLastFrame);

    public void PlayAdditiveState(EAnimAddi state, float normalizedTime, Vector2 param, double startTime) => Ready?.PlayAdditiveState(state, normalizedTime, param, Since(startTime));

    public void PlayManualClip(string? clipName, EAnimLayer layer, float fadeDuration, float normalizedTime, bool isBlendable, bool stayLastFrame, int maskIndex, float layerWeight, double startTime)
    {
        // An empty name is logged and ends the call, so whatever plays on that layer goes on.
        if (string.IsNullOrEmpty(clipName))
        {
            ZDebug.LogError("PlayManualClip clipName is empty Uuid:{0} EntId:{1} AttrId:{2}", Model.Host?.Uuid, Model.Host?.EntId, $"{Model.Host?.BaseId} EModelID:{Model.GetAttr<int>(EAttrModelType.EModelID)}");
            return;
        }
        Ready?.PlayManualClip(clipName, layer, fadeDuration, normalizedTime, Since(startTime), isBlendable, stayLastFrame, maskIndex, layerWeight);
        // Done whatever the layer is, since it may be the base layer; if the base clip stays the
        // same, the refresh changes nothing.
        refreshDynamicBoneClip();
    }

    public void PlayBaseStateSeq(ZList<EAnimBase> states, ZList<float>? normalizedTimes, ZList<Vector2>? sparams, bool lastStayLastFrame, double startTime)
    {
        Ready?.PlayBaseStateSeq(states, normalizedTimes, sparams, Since(startTime), lastStayLastFrame);
        refreshDynamicBoneClip();
    }

    public void PlayBaseClipsSeq(ZList<string> clipNames, float fadeDuration, ZList<float>? normalizedTimes, ZList<bool>? isBlendables, bool lastStayLastFrame, double startTime)
    {
        Ready?.PlayBaseClipsSeq(clipNames, fadeDuration, normalizedTimes, Since(startTime), isBlendables, lastStayLastFrame);
        refreshDynamicBoneClip();
    }

    public void PlayUpperStateSeq(ZList<EAnimUpper> states, ZList<float>? normalizedTimes, ZList<Vector2>? sparams, bool lastStayLastFrame, double startTime) =>
        Ready?.PlayUpperStateSeq(states, normalizedTimes, sparams, Since(startTime), lastStayLastFrame);

    public void PlayUpperClipsSeq(ZList<string> clipNames, float fadeDuration, ZList<float>? normalizedTimes, bool lastStayLastFrame, double startTime) =>
        Ready?.PlayUpperClipsSeq(clipNames, fadeDuration, normalizedTimes, Since(startTime), lastStayLastFrame);

    /// <summary>Plays all that the attributes ask for, as far on as it would be by now.</summary>
    /// <param name="noneFade">at once</param>
    /// <param name="frozenRecovery">after a standstill: layers go on where they were</param>
    public virtual void PlayCurrentState(bool noneFade, bool frozenRecovery)
    {
        // Ready is taken once, so that one and the same controller gets the default state and all
        // three layers.
        if (Ready is not { } player)
            return;
        // The same default state is what PlayBaseLayer falls back on when the attributes name
        // none.
        player.SetDefaultState(DefaultState);
        PlayBaseLayer(player, noneFade, frozenRecovery);
        PlayUpperLayer(player, noneFade, frozenRecovery);
        PlayAdditiveLayer(player, noneFade, frozenRecovery);
        // Only a persist time that was really set is handed on; Passed has then given the layers
        // an offset of 0 if it is 0 or more.
        if (persistTime_ != Running)
            player.SetPersistTime(persistTime_);
        refreshDynamicBoneClip();
    }

    /// <summary>
    /// Clip names win over states, and the count decides between a single play and a sequence: two
    /// clips and one state end in PlayBaseClipsSeq, no clip and one state in PlayBaseState.
    /// </summary>
    void PlayBaseLayer(IAnimController player, bool noneFade, bool frozenRecovery)
    {
        if (Model.GetHighestAnimBase() is not { } data)
        {
            player.PlayBaseState(DefaultState, fadeDuration: noneFade ? 0 : -1);
            return;
        }
        // With a start at 10 and a frame time of 12.5 the offset is 2.5, so the layer joins in
        // where it would be by now.
        var (offset, fade) = (Passed(data.startTime), noneFade ? 0 : data.fadeDuration);
        if (data.clipNames.Count == 0 && data.states.Count == 1)
            player.PlayBaseState(data.states[0], data.GetNormalizedTime(0), data.GetParam(0), offset, fade, data.stayLastFrame, frozenRecovery);
        else if (data.clipNames.Count == 0)
            player.PlayBaseStateSeq(data.states, data.normalizedTimes, data.sparams, offset, data.stayLastFrame, frozenRecovery);
        else if (data.clipNames.Count == 1)
            player.PlayManualClip(data.clipNames[0], EAnimLayer.BaseLayer, fade, data.GetNormalizedTime(0), offset, data.GetIsBlendable(0), data.stayLastFrame, frozenRecovery: frozenRecovery);
        else
            player.PlayBaseClipsSeq(data.clipNames, fade, data.normalizedTimes, offset, data.isBlendables, data.stayLastFrame, frozenRecovery);
    }

    void PlayUpperLayer(IAnimController player, bool noneFade, bool frozenRecovery)
    {
        if (Model.GetAttrAnimUpper() is not { } data)
        {
            // ENone is sent instead of nothing, so that an upper state from before is not simply
            // left playing.
            player.PlayUpperState(EAnimUpper.ENone);
            return;
        }
        var (offset, fade) = (Passed(data.startTime), noneFade ? 0 : data.fadeDuration);
        // With neither clips nor states no branch is taken and the layer stays as it is.
        if (data.clipNames.Count == 1)
            player.PlayManualClip(data.clipNames[0], EAnimLayer.UpperLayer, fade, data.GetNormalizedTime(0), offset, false, data.stayLastFrame, frozenRecovery: frozenRecovery);
        else if (data.clipNames.Count > 1)
            player.PlayUpperClipsSeq(data.clipNames, fade, data.normalizedTimes, offset, data.stayLastFrame, frozenRecovery);
        else if (data.states.Count == 1)
            player.PlayUpperState(data.states[0], data.GetNormalizedTime(0), data.GetParam(0), offset, fade, data.stayLastFrame, frozenRecovery);
        else if (data.states.Count > 1)
            player.PlayUpperStateSeq(data.states, data.normalizedTimes, data.sparams, offset, data.stayLastFrame, frozenRecovery);
    }

    void PlayAdditiveLayer(IAnimController player, bool noneFade, bool frozenRecovery)
    {
        // After a standstill this layer gets ENone even if its attribute is set, while the other
        // two layers pass the flag on to the player.
        if (frozenRecovery || Model.GetAttrAnimAdditive() is not { } data)
            player.PlayAdditiveState(EAnimAddi.ENone);
        else if (string.IsNullOrEmpty(data.clipName))
            player.PlayAdditiveState(data.state, data.normalizedTime, data.param, Passed(data.startTime));
        else
            player.PlayManualClip(data.clipName, EAnimLayer.AdditiveLayer, noneFade ? 0 : data.fadeDuration, data.normalizedTime, Passed(data.startTime));
    }

    /// <summary>Hair and coat may be stiffer in some clips.</summary>
    void refreshDynamicBoneClip()
    {
        // Leaving here keeps the remembered name, so a change that could not be told yet is still
        // noticed by the next call.
        if (Model.GetZModelComp<DynamicBoneComp>() is not { } bones || Ready is not { } player)
            return;
        var clip = player.ControllerState.baseClipName;
        if (clip != null && clip != lastBaseClipName_)
            bones.SetDynamicBoneClip(clip, EDynamicBoneType.EBody);
        // A null name is remembered too: for run, run, null, run the bones are told at the first
        // and the fourth.
        lastBaseClipName_ = clip;
    }

    /// <summary>
    /// A start at 100 gives 0.5 at frame time 100.5, and a start of -1 gives 0. The subtraction is
    /// done in double and only the small result becomes a float, because a float near 100000 moves
    /// in steps of about 0.008.
    /// </summary>
    static float Since(double startTime) => startTime < 0 ? 0 : (float)(ZTimeUtils.FrameTime - startTime);

    /// <summary>
    /// With a persist time of 0 or more the time gone by does not count; PlayCurrentState hands the
    /// persist time itself to the player.
    /// </summary>
    float Passed(double startTime) => persistTime_ >= 0 ? 0 : (float)(ZTimeUtils.FrameTime - startTime);
}
