/*
 * Starts and ends what plays on the arm layer and on the additive layer. A play records the state
 * in controllerState_, finds its transition, takes a playing state from stateCache_, and then ends
 * it at once if IsOver, or lets Place and Begin set it going. The end comes back through
 * OnUpperStateEnd or OnAdditiveStateEnd, which Awake hooks to the layers. The arms can have a
 * sequence, so their end tries the next entry before the layer fades out.
 */
namespace Orvex.ZGame;

// The arms, while the legs do something else; and what is laid over both.
partial class ZAnimController
{
    public void PlayUpperState(EAnimUpper upperState, float normalizedTime = -1, Vector2 param = default, float timeOffset = -1, float fadeDuration = -1, bool stayLastFrame = false, bool frozenRecovery = false)
    {
        if (!Enabled || !controllerState_.IsBlendableState)
            return;
        ClearClipList(EAnimLayer.UpperLayer);
        // Left in place, the old sequence would go on when this state ends, or at once for ENone,
        // since OnUpperStateEnd asks PlayNext first.
        Upper.Sequence.Clear();
        if (upperState != EAnimUpper.ENone)
            SetLayer(EAnimLayer.UpperLayer);
        PlayUpper(upperState, param, fadeDuration, new(normalizedTime, timeOffset, stayLastFrame, frozenRecovery));
    }

    void PlayUpper(EAnimUpper state, Vector2 param, float fade, PlayStart start)
    {
        Upper.CancelLoad();
        if (state == EAnimUpper.ENone)
        {
            OnUpperStateEnd();
            return;
        }
        // Taken by ref, so that the writes reach the field and not a copy. The right side is read
        // in full before anything is assigned, so the Last fields get the former state.
        ref var now = ref controllerState_;
        (now.upperStateEnumLast, now.upperClipNameLast, now.upperStateEnum, now.upperClipName) = (now.upperStateEnum, now.upperClipName, state, null);
        upperStateStayLastFrame_ = start.StayLastFrame;
        // A state without anything to play counts as ended, which lets a sequence go on to its
        // next entry.
        if (TransitionOf(Upper, (int)state) is not { } transition || stateCache_.GetOrCreateTransitionState(transition) is not { } playing)
        {
            OnUpperStateEnd();
            return;
        }
        Upper.Sequence.CatchUp(playing.Length, start);
        if (IsOver(playing, start))
            OnUpperStateEnd();
        else if (Place(Upper, playing, start, param))
            Begin(Upper, playing, LayerIndexOf(Upper), CalFadeDuration(Upper, playing, transition.FadeDuration, fade), start.StayLastFrame);
        else
            Upper.State = playing;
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
        SetLayer(EAnimLayer.AdditiveLayer);
        ref var now = ref controllerState_;
        (now.addiStateEnumLast, now.addiClipNameLast, now.addiStateEnum, now.addiClipName) = (now.addiStateEnum, now.addiClipName, addiState, null);
        if (TransitionOf(Additive, (int)addiState) is not { } transition || stateCache_.GetOrCreateTransitionState(transition) is not { } playing)
            return;
        var start = new PlayStart(normalizedTime, timeOffset, false, false);
        if (IsOver(playing, start))
            OnAdditiveStateEnd();
        else if (Place(Additive, playing, start, param))
            Begin(Additive, playing, (int)EAnimLayer.AdditiveLayer, CalFadeDuration(Additive, playing, transition.FadeDuration, -1), false);
        else
            Additive.State = playing;
    }

    /// <summary>The body needs its arms: also a clip for them that is still loading must not come any more.</summary>
    void StopUpper()
    {
        // The order matters: OnUpperStateEnd would start the next entry of a sequence that is
        // still filled, and would return at once if the layer were still waiting.
        Upper.Sequence.Clear();
        Upper.CancelLoad();
        OnUpperStateEnd();
    }

    void OnUpperStateEnd()
    {
        if (Upper.IsWaiting)
            return;
        // The state may go on fading out, and must not report its end a second time.
        if (Upper.State is { } ended)
            ended.OnEnd = null;
        if (PlayNext(Upper))
            return;
        ClearClipList(EAnimLayer.UpperLayer);
        ref var now = ref controllerState_;
        // Other templates may have come meanwhile, so that only the layer still knows of it.
        if (!now.IsPlayingUpper && Upper.State == null)
            return;
        (Upper.State, now.upperStateEnum, now.upperClipName, upperStateStayLastFrame_) = (null, EAnimUpper.ENone, null, false);
        // LayerIndexOf may have put the arms' state on the base layer. That layer's Current is
        // then not Base.State, and the base state is played again from time 0.
        player[(int)EAnimLayer.UpperLayer].StartFade(0, LayerEndFade);
        // They may have had the whole body.
        if (now.IsBlendOverrideState && !ReferenceEquals(player[(int)EAnimLayer.BaseLayer].Current, Base.State) && TransitionOf(Base, (int)now.baseStateEnum) != null)
            PlayBase(now.baseStateEnum, default, -1, new(0, -1, false, false));
        Report(EAnimLayer.UpperLayer, false, null);
    }

    void OnAdditiveStateEnd()
    {
        if (Additive.IsWaiting)
            return;
        if (Additive.State is { } ended)
            ended.OnEnd = null;
        ClearClipList(EAnimLayer.AdditiveLayer);
        ref var now = ref controllerState_;
        if (!now.IsPlayingAdditive && Additive.State == null)
            return;
        (Additive.State, now.addiStateEnum, now.addiClipName) = (null, EAnimAddi.ENone, null);
        player[(int)EAnimLayer.AdditiveLayer].StartFade(0, LayerEndFade);
        Report(EAnimLayer.AdditiveLayer, false, null);
    }
}
