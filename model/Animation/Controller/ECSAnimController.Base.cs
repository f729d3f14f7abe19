/*
 * Plays states on the base layer and keeps controllerState_ in step with them. PlayBase writes
 * down the state asked for, then tries an override clip, a transition of the body and last the
 * default state. A state with a transition either goes on as it is or comes to PlaceBase, which
 * settles whether it or the arms have the body. When it is over, OnBaseStateEnd goes on with a
 * waiting step or the default state.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZAnim;

namespace Orvex.ZGame;

// The whole body.
partial class ECSAnimController
{
    readonly Dictionary<EAnimBase, (string Clip, float Fade)> overrideBaseTransDict_ = [];
    /// <summary>
    /// States whose absence was logged already; OnRecycle empties it, so the next body logs its
    /// own.
    /// </summary>
    readonly HashSet<EAnimBase> missingStates = [];

    /// <summary>
    /// Negative times and fades mean "not given": Place then lets the same state go on, and
    /// CalFadeDuration looks for a fade.
    /// </summary>
    public void PlayBaseState(EAnimBase baseState, float normalizedTime = -1, Vector2 param = default, float timeOffset = -1, float fadeDuration = -1, bool stayLastFrame = false, bool frozenRecovery = false)
    {
        if (!Enabled)
            return;
        ClearClipList(EAnimLayer.BaseLayer);
        Base.Sequence.Clear();
        PlayBase(baseState, param, fadeDuration, new(normalizedTime, timeOffset, stayLastFrame, frozenRecovery));
    }

    void PlayBase(EAnimBase baseState, Vector2 param, float fade, PlayStart start)
    {
        Base.CancelLoad();
        // Written before the lookups, because CalFadeDuration finds its table entry by the last
        // and the present state.
        ref var now = ref controllerState_;
        (now.baseStateEnumLast, now.baseClipNameLast) = (now.baseStateEnum, now.baseClipName);
        (now.baseStateEnum, now.baseClipName, now.isManualClipBlendable, now.baseParam) = (baseState, null, false, param);
        if (!now.IsBlendableState)
            StopUpper();
        if (overrideBaseTransDict_.TryGetValue(baseState, out var instead))
        {
            now.baseClipName = instead.Clip;
            // A fade of 0 from the caller counts: with an override fade of 0.3, -1 gives 0.3 and 0
            // stays 0.
            PlayClip(Base, instead.Clip, fade < 0 ? instead.Fade : fade, start);
            return;
        }
        if (!TryGetTransition(Base, (int)baseState, out var transition))
        {
            // Without this way out, a missing default state would call PlayBase for itself without
            // end.
            if (baseState == defaultStateEnum_ || !Has(defaultStateEnum_))
                return;
            // Once is enough, also where it is asked for in each frame.
            if (missingStates.Add(baseState))
                ZDebug.LogError("cannot find state on playBaseState, baseState={0} {1}", baseState, this.GetModelInfo());
            PlayBase(defaultStateEnum_, default, fade, new(-1, -1, false, false));
            return;
        }
        var state = ECSAnimState.CreateECSAnimState(transition) with { parameters = param, stayLastFrame = start.StayLastFrame && !transition.isLooping };
        Base.Sequence.CatchUp(state.length, start);
        if (IsOver(state, start) && Has(defaultStateEnum_))
            OnBaseStateEnd();
        else if (Place(Base, ref state, start))
            PlaceBase(state, CalFadeDuration(Base, state, fade));
        else
            GoOn(Base, state);
    }

    /// <summary>Arms that have the whole body keep to themselves when it begins to move, and keep it where it only stands otherwise.</summary>
    void PlaceBase(in ECSAnimState state, float fade)
    {
        ref var now = ref controllerState_;
        (now.baseFadeDuration, now.baseStayLastFrame, now.baseStateSpeed) = (fade, state.stayLastFrame, state.speed);
        if (now.IsPlayingUpper && now.IsBlendableState && Upper is { State.isValid: true, On: EAnimLayer.BaseLayer })
        {
            if (now.IsBlendOverrideState)
            {
                // The arms keep the base layer, so the state is only remembered; OnUpperStateEnd
                // plays it once they are done.
                Base.State = state;
                return;
            }
            // The arms move off the base layer before the new state begins there, and take their
            // progress along.
            Begin(Upper, Upper.State with { normalizedTime = Math.Clamp(ProgressOf(Upper), 0, 1) }, EAnimLayer.UpperLayer, 0);
        }
        Begin(Base, state, EAnimLayer.BaseLayer, fade);
        // Asked again, since a clip may have been loading after PlayManual stopped the arms.
        if (!now.IsBlendableState)
            StopUpper();
    }

    public void ChangeOverrideBaseState(ZList<string> clipNames, ZList<EAnimBase> animBases, float fadeDuration)
    {
        if (!Enabled)
            return;
        overrideBaseTransDict_.Clear();
        for (var i = 0; i < animBases.Count; i++)
        {
            var state = animBases[i];
            if (i < clipNames.Count && !string.IsNullOrEmpty(clipNames[i]))
                overrideBaseTransDict_[state] = (clipNames[i], fadeDuration);
            // A state that shows now is played again so that the new table takes effect at once; a
            // body without state or clip starts with the listed one.
            if (controllerState_.baseStateEnum == state || controllerState_ is { baseStateEnum: EAnimBase.ENone, baseClipName: null or "" })
                PlayBaseState(state);
        }
    }

    void OnBaseStateEnd()
    {
        if (!Base.TryEnd())
            return;
        if (PlayNext(Base))
            return;
        ClearClipList(EAnimLayer.BaseLayer);
        // The default may exist as an override clip alone; Has looks at transitions only and would
        // miss it.
        if (Has(defaultStateEnum_) || overrideBaseTransDict_.ContainsKey(defaultStateEnum_))
            PlayBase(defaultStateEnum_, default, -1, new(-1, -1, false, false));
    }
}
