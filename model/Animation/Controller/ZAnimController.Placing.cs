using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

// Where a state begins, and how long the change to it takes.
partial class ZAnimController
{
    /// <summary>A state that would be over before it begins.</summary>
    bool IsOver(PlayState state, in PlayStart start) => !state.IsLooping && !start.StayLastFrame && persistTime_ < 0 && start.Passed(state.Length, speed_ * state.Speed) > state.Length;

    /// <returns>whether it has to be played; else it goes on as it is</returns>
    bool Place(AnimLayerPlay layer, PlayState state, in PlayStart start, Vector2 param)
    {
        switch (state)
        {
            case PlaneMixState plane: plane.Parameter = param; break;
            case LinearMixState line: line.Parameter = param.X; break;
        }
        var current = player[LayerIndexOf(layer)].Current;
        var isCurrent = ReferenceEquals(current, state) && state.IsPlaying && (state.IsLooping || state.NormalizedTime < 1);
        var goesOn = isCurrent && (start.FrozenRecovery || start.NormalizedTime < 0);
        var isGiven = !start.FrozenRecovery && (start.NormalizedTime >= 0 || start.TimeOffset > 0);
        if (persistTime_ >= 0 && state.Key is AnimationClip)
            // A clip that was asked for by its name stands at that very second.
            state.Time = persistTime_;
        else if (persistTime_ >= 0)
            HoldAtPersistTime(state);
        else if (goesOn)
            return false;
        else if (isGiven)
        {
            state.LeaveCopy();
            state.NormalizedTime = CalNormalizedTime(state, start);
        }
        else if (!isCurrent && !state.IsLooping)
        {
            // It may still be fading out, or stand at its end.
            state.LeaveCopy();
            state.Time = 0;
        }
        else if (!isCurrent && IsStep(layer, state) && current != null && IsStep(layer, current))
            // The other foot is not thrown forward when the pace changes.
            state.NormalizedTime = Mathf.Repeat(current.NormalizedTime, 1);
        return !goesOn;
    }

    float CalNormalizedTime(PlayState state, in PlayStart start)
    {
        var at = Math.Max(start.NormalizedTime, 0) + (Math.Max(start.TimeOffset, 0) + Time.DeltaTime) * speed_ * state.Speed / state.Length;
        return state.IsLooping ? Mathf.Repeat(at, 1) : Mathf.Clamp01(at);
    }

    void HoldAtPersistTime(PlayState state) => state.Time = Mathf.Approximately(persistTime_, AtEnd) ? state.Length : persistTime_;

    /// <summary>The first that says something: the time that stands still, the caller, the tables, the transition.</summary>
    float CalFadeDuration(AnimLayerPlay layer, PlayState state, float transitionFade, float callerFade)
    {
        if (persistTime_ >= 0)
            return 0;
        if (callerFade >= 0)
            return callerFade;
        if (GetConfigFade(layer, state) is var configured and >= 0)
            return configured;
        return transitionFade >= 0 ? transitionFade : DefaultFade;
    }

    float GetConfigFade(AnimLayerPlay layer, PlayState state)
    {
        if (fadeConfig_ == null || layer.State is not { } last || !last.IsActive && last.IsStopped)
            return -1;
        var (from, to) = ZAnimConfigUtil.GetStates(layer.Layer, controllerState_);
        return ZAnimConfigUtil.GetConfigFade(fadeConfig_, from, to, ClipNameOf(last), ClipNameOf(state));
    }

    /// <summary>Clips of many bodies are called "walk", so it is their address that tells them apart.</summary>
    static string ClipNameOf(PlayState state) => state is ClipPlayState { Clip: { } clip } && clip ? clip.Address ?? clip.Name : "";

    /// <summary>While the body stands, its arms take all of it.</summary>
    int LayerIndexOf(AnimLayerPlay layer) => (int)(layer == Upper && controllerState_.IsBlendOverrideState ? EAnimLayer.BaseLayer : layer.Layer);

    /// <summary>Starts a state on a layer of the animator and has its end reported.</summary>
    void Begin(AnimLayerPlay layer, PlayState state, int on, float fade, bool stayLastFrame)
    {
        layer.CancelLoad();
        player[on].Play(state, fade);
        layer.State = state;
        if (!stayLastFrame)
            (state.NormalizedEndTime, state.OnEnd) = (MathF.Floor(state.NormalizedTime) + 1, state.IsLooping ? layer.OnLoopEnd : layer.OnEnd);
        if (persistTime_ >= 0)
            player.Evaluate();
        Report(layer.Layer, false, state);
    }
}
