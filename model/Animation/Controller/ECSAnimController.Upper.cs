/*
 * Plays the upper layer for the arms and the additive layer on top. Arms go to the upper layer
 * while the body moves, but PlaceOf gives them the base layer where they may have the whole body.
 * OnUpperStateEnd first tries the next step of a sequence, then clears the layer and brings back a
 * base state the arms had hidden. The additive layer has no sequences and simply ends.
 */
namespace Orvex.ZGame;

// The arms, while the legs do something else; and what is laid over both.
partial class ECSAnimController
{
    public void PlayUpperState(EAnimUpper upperState, float normalizedTime = -1, Vector2 param = default, float timeOffset = -1, float fadeDuration = -1, bool stayLastFrame = false, bool frozenRecovery = false)
    {
        // Refused before anything is cleared, so a call at the wrong time leaves a waiting
        // sequence alone.
        if (!Enabled || !controllerState_.IsBlendableState)
            return;
        ClearClipList(EAnimLayer.UpperLayer);
        Upper.Sequence.Clear();
        PlayUpper(upperState, param, fadeDuration, new(normalizedTime, timeOffset, stayLastFrame, frozenRecovery));
    }

    void PlayUpper(EAnimUpper upperState, Vector2 param, float fade, PlayStart start)
    {
        Upper.CancelLoad();
        if (upperState == EAnimUpper.ENone)
        {
            // Asking for no state means ending the present one, so a waiting step may still
            // follow.
            OnUpperStateEnd();
            return;
        }
        ref var now = ref controllerState_;
        (now.upperStateEnumLast, now.upperClipNameLast, now.upperStateEnum, now.upperClipName) = (now.upperStateEnum, now.upperClipName, upperState, null);
        if (!TryGetTransition(Upper, (int)upperState, out var transition))
        {
            // The state is written down already; ending here lets a waiting step follow or takes
            // the entry out again.
            OnUpperStateEnd();
            return;
        }
        var state = ECSAnimState.CreateECSAnimState(transition) with { parameters = param, stayLastFrame = start.StayLastFrame && !transition.isLooping };
        Upper.Sequence.CatchUp(state.length, start);
        if (IsOver(state, start))
            OnUpperStateEnd();
        else if (Place(Upper, ref state, start))
            Begin(Upper, state, PlaceOf(Upper), CalFadeDuration(Upper, state, fade));
        else
            GoOn(Upper, state);
    }

    public void PlayAdditiveState(EAnimAddi addiState, float normalizedTime = -1, Vector2 param = default, float timeOffset = -1)
    {
        if (!Enabled)
            return;
        ClearClipList(EAnimLayer.AdditiveLayer);
        Additive.CancelLoad();
        if (addiState == EAnimAddi.ENone)
        {
            OnAdditiveStateEnd();
            return;
        }
        ref var now = ref controllerState_;
        (now.addiStateEnumLast, now.addiClipNameLast, now.addiStateEnum, now.addiClipName) = (now.addiStateEnum, now.addiClipName, addiState, null);
        if (!TryGetTransition(Additive, (int)addiState, out var transition))
            return;
        var state = ECSAnimState.CreateECSAnimState(transition) with { parameters = param };
        // An additive state is never held on its last frame, so one that does not loop ends by
        // itself.
        var start = new PlayStart(normalizedTime, timeOffset, false, false);
        if (IsOver(state, start))
            OnAdditiveStateEnd();
        else if (Place(Additive, ref state, start))
            Begin(Additive, state, EAnimLayer.AdditiveLayer, CalFadeDuration(Additive, state, -1));
        else
            GoOn(Additive, state);
    }

    /// <summary>The body needs its arms: also a clip for them that is still loading must not come any more.</summary>
    void StopUpper()
    {
        // The steps must go before OnUpperStateEnd, which would otherwise play the next one.
        Upper.Sequence.Clear();
        Upper.CancelLoad();
        OnUpperStateEnd();
    }

    void OnUpperStateEnd()
    {
        if (!Upper.TryEnd())
            return;
        if (PlayNext(Upper))
            return;
        ClearClipList(EAnimLayer.UpperLayer);
        ref var now = ref controllerState_;
        // Nothing was playing, so there is nothing to stop or to report; StopUpper can thus be
        // called again and again.
        if (!now.IsPlayingUpper && !Upper.State.isValid)
            return;
        // They may have had the whole body.
        var hadAll = Upper is { State.isValid: true, On: EAnimLayer.BaseLayer };
        (Upper.State, now.upperStateEnum, now.upperClipName) = (default, EAnimUpper.ENone, null);
        ECSModelResourceManager.StopAnimatorLayer(ecsUID_, (int)EAnimLayer.UpperLayer, LayerEndFade);
        // PlaceBase only remembered the base state while the arms had its layer, so it has to be
        // played now. The upper state is cleared by this point, else PlaceBase would find the arms
        // there again.
        if (hadAll && now.IsBlendOverrideState && Has(now.baseStateEnum))
        {
            // With no state on the layer, CalFadeDuration passes over the tables: what showed was
            // the arms, not an earlier base state. The start of 0 makes Place begin it anew.
            Base.State = default;
            PlayBase(now.baseStateEnum, default, -1, new(0, -1, false, false));
        }
        // An empty state is reported, which listeners get with an empty clip name.
        Report(EAnimLayer.UpperLayer, false, default);
    }

    void OnAdditiveStateEnd()
    {
        if (!Additive.TryEnd())
            return;
        ClearClipList(EAnimLayer.AdditiveLayer);
        ref var now = ref controllerState_;
        // A layer that has neither an entry nor a state is left without a stop or a report.
        if (!now.IsPlayingAdditive && !Additive.State.isValid)
            return;
        (Additive.State, now.addiStateEnum, now.addiClipName) = (default, EAnimAddi.ENone, null);
        ECSModelResourceManager.StopAnimatorLayer(ecsUID_, (int)EAnimLayer.AdditiveLayer, LayerEndFade);
        Report(EAnimLayer.AdditiveLayer, false, default);
    }
}
