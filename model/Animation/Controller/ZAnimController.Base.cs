/*
 * Chooses what the whole body plays and puts it on the base layer. PlayBaseState drops the clips
 * and steps of the request before it, then PlayBase records the new state in controllerState_ and
 * takes an override clip, the state's own transition or the default state, in that order.
 * PlaceBase settles who gets the layer when the arms hold it. OnBaseStateEnd goes on with the
 * sequence, then with the default state.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine.Playback;

namespace Orvex.ZGame;

// The whole body.
partial class ZAnimController
{
    /// <summary>
    /// Clips that play in place of states; the fade counts only where the caller gives a negative
    /// one.
    /// </summary>
    readonly Dictionary<EAnimBase, (string Clip, float Fade)> overrideBaseTransDict_ = [];
    readonly HashSet<EAnimBase> missingStates = [];

    public void PlayBaseState(EAnimBase baseState, float normalizedTime = -1, Vector2 param = default, float timeOffset = -1, float fadeDuration = -1, bool stayLastFrame = false, bool frozenRecovery = false)
    {
        if (!Enabled)
            return;
        // This is done here and not in PlayBase, so that PlayBase can start a follow-up state
        // without wiping the sequence.
        ClearClipList(EAnimLayer.BaseLayer);
        Base.Sequence.Clear();
        SetLayer(EAnimLayer.BaseLayer);
        PlayBase(baseState, param, fadeDuration, new(normalizedTime, timeOffset, stayLastFrame, frozenRecovery));
    }

    void PlayBase(EAnimBase state, Vector2 param, float fade, PlayStart start)
    {
        Base.CancelLoad();
        // The old values must be copied to the Last fields before they are overwritten. Clearing
        // the clip name also makes LoadAndPlay drop a clip that arrives late, since its name no
        // longer matches.
        ref var now = ref controllerState_;
        (now.baseStateEnumLast, now.baseClipNameLast) = (now.baseStateEnum, now.baseClipName);
        (now.baseStateEnum, now.baseClipName, now.isManualClipBlendable, now.baseParam) = (state, null, false, param);
        if (!now.IsBlendableState)
            StopUpper();
        if (overrideBaseTransDict_.TryGetValue(state, out var instead))
        {
            // The state stays recorded beside the clip's name, so ChangeOverrideBaseState can
            // still find it, and LoadAndPlay accepts the clip when it arrives.
            now.baseClipName = instead.Clip;
            PlayClip(Base, instead.Clip, fade < 0 ? instead.Fade : fade, start);
            return;
        }
        if (TransitionOf(Base, (int)state) is not { } transition)
        {
            // Stops the fallback below from calling itself without end: it runs only for a state
            // other than the default, and only if the default has a transition.
            if (state == defaultStateEnum_ || TransitionOf(Base, (int)defaultStateEnum_) == null)
                return;
            // Once is enough, also where it is asked for in each frame.
            if (missingStates.Add(state))
                ZDebug.LogError("cannot find state on playBaseState, name={0} baseState={1} {2}", Name, state, this.GetModelInfo());
            PlayBase(defaultStateEnum_, default, fade, new(-1, -1, false, false));
            return;
        }
        if (stateCache_.GetOrCreateTransitionState(transition) is not { } playing)
            return;
        Base.Sequence.CatchUp(playing.Length, start);
        // A state whose time has already passed is skipped and goes straight to its end, but only
        // if there is a default to fall back on; otherwise it is placed all the same.
        if (IsOver(playing, start) && TransitionOf(Base, (int)defaultStateEnum_) != null)
            OnBaseStateEnd();
        else if (Place(Base, playing, start, param))
            PlaceBase(playing, CalFadeDuration(Base, playing, transition.FadeDuration, fade), start.StayLastFrame);
        else
            Base.State = playing;
    }

    /// <summary>Arms that have the whole body keep to themselves when it begins to move, and keep it where it only stands otherwise.</summary>
    void PlaceBase(PlayState state, float fade, bool stayLastFrame)
    {
        // Who has just come doesn't lower the arms that he was built with.
        if (player[(int)EAnimLayer.BaseLayer].Current is null)
            fade = 0;
        // A looping state has no end to hold, so the wish to stay on the last frame is dropped for
        // it.
        ref var now = ref controllerState_;
        (now.baseFadeDuration, now.baseStayLastFrame, now.baseStateSpeed) = (fade, stayLastFrame && !state.IsLooping, state.Speed);
        // True when the arms' state is what the base layer is playing. Either it keeps the body
        // and the new state is only recorded, or it moves to the upper layer without a fade before
        // the base layer is given away.
        if (now.IsPlayingUpper && now.IsBlendableState && Upper.State is { } arms && ReferenceEquals(player[(int)EAnimLayer.BaseLayer].Current, arms))
        {
            if (now.IsBlendOverrideState)
            {
                Base.State = state;
                return;
            }
            arms.LeaveCopy();
            Begin(Upper, arms, (int)EAnimLayer.UpperLayer, 0, upperStateStayLastFrame_);
        }
        Begin(Base, state, (int)EAnimLayer.BaseLayer, fade, now.baseStayLastFrame);
        if (!now.IsBlendableState)
            StopUpper();
    }

    public void ChangeOverrideBaseState(ZList<string> clipNames, ZList<EAnimBase> animBases, float fadeDuration)
    {
        if (!Enabled)
            return;
        // Each call replaces the whole table. A state without a name gets none: with 2 names and 3
        // states, the third plays as itself. Remove matters when a state is listed twice, as the
        // later entry wins.
        overrideBaseTransDict_.Clear();
        for (var i = 0; i < animBases.Count; i++)
        {
            var state = animBases[i];
            if (i < clipNames.Count && !string.IsNullOrEmpty(clipNames[i]))
                overrideBaseTransDict_[state] = (clipNames[i], fadeDuration);
            else
                overrideBaseTransDict_.Remove(state);
            // Only a body that is in this state, or that has neither state nor clip, has to start
            // again to show the change.
            if (controllerState_.baseStateEnum == state || controllerState_ is { baseStateEnum: EAnimBase.ENone, baseClipName: null or "" })
                PlayBaseState(state);
        }
    }

    void OnBaseStateEnd()
    {
        if (Base.IsWaiting)
            return;
        // Detached first, so that the ended state cannot report its end again while the next one
        // is chosen.
        if (Base.State is { } ended)
            ended.OnEnd = null;
        if (PlayNext(Base))
            return;
        ClearClipList(EAnimLayer.BaseLayer);
        if (TransitionOf(Base, (int)defaultStateEnum_) != null || overrideBaseTransDict_.ContainsKey(defaultStateEnum_))
            PlayBase(defaultStateEnum_, default, -1, new(-1, -1, false, false));
    }
}
