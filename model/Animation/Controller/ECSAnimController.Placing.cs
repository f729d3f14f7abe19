using VeltEngine;

namespace Orvex.ZGame;

// Where a state begins, and how long the change to it takes.
partial class ECSAnimController
{
    /// <summary>A state that would be over before it begins.</summary>
    bool IsOver(in ECSAnimState state, in PlayStart start) => !state.isLooping && !start.StayLastFrame && persistTime_ < 0 && start.Passed(state.length, speed_ * state.speed) > state.length;

    /// <returns>whether it has to be played; else it goes on as it is</returns>
    bool Place(ECSLayerPlay layer, ref ECSAnimState state, in PlayStart start)
    {
        ref var current = ref layer.State;
        if (persistTime_ >= 0)
            HoldAtPersistTime(ref state);
        else if (current is { isValid: true, forceReplay: false } && !layer.IsOver && current.IsSame(state) && (start.FrozenRecovery || start is { NormalizedTime: < 0, TimeOffset: <= 0 }))
            return false;
        else if (!start.FrozenRecovery && (start.NormalizedTime >= 0 || start.TimeOffset > 0))
        {
            var at = Math.Max(start.NormalizedTime, 0) + (Math.Max(start.TimeOffset, 0) + Time.DeltaTime) * speed_ * state.speed / state.length;
            state.normalizedTime = state.isLooping ? Mathf.Repeat(at, 1) : Mathf.Clamp01(at);
        }
        else if (layer == Base && current.isValid && IsStep(state) && IsStep(current))
            // The other foot is not thrown forward when the pace changes.
            state.normalizedTime = Mathf.Repeat(ProgressOf(layer), 1);
        return true;

        static bool IsStep(in ECSAnimState state) => state.transition.statePtr is { IsCreated: true } blob && blob.Value.groundSpeed > 0;
    }

    void HoldAtPersistTime(ref ECSAnimState state) => state.time = Mathf.Approximately(persistTime_, AtEnd) ? state.length : persistTime_;

    /// <summary>How often the present state was played by now, with a share of the last time.</summary>
    float ProgressOf(ECSLayerPlay layer) => ECSModelResourceManager.GetStateProgress(ecsUID_, (int)layer.On, layer.State.stateID) ?? Math.Max(layer.State.normalizedTime, 0);

    /// <summary>The first that says something: the time that stands still, the caller, the tables, the transition.</summary>
    float CalFadeDuration(ECSLayerPlay layer, in ECSAnimState state, float callerFade)
    {
        if (persistTime_ >= 0)
            return 0;
        if (callerFade >= 0)
            return callerFade;
        if (fadeConfig_ != null && layer.State.isValid)
        {
            var (from, to) = ZAnimConfigUtil.GetStates(layer.Layer, controllerState_);
            if (ZAnimConfigUtil.GetConfigFade(fadeConfig_, from, to, ClipNameOf(layer, layer.State, true), ClipNameOf(layer, state, false)) is var configured and >= 0)
                return configured;
        }
        return state.transition.fadeDuration is var own and >= 0 ? own : DefaultFade;
    }

    /// <summary>While the body stands, its arms take all of it.</summary>
    EAnimLayer PlaceOf(ECSLayerPlay layer) => layer == Upper && controllerState_.IsBlendOverrideState ? EAnimLayer.BaseLayer : layer.Layer;

    void Begin(ECSLayerPlay layer, in ECSAnimState state, EAnimLayer on, float fade)
    {
        layer.CancelLoad();
        // What the arms did before would go on hiding it.
        if (layer is { State.isValid: true, On: EAnimLayer.UpperLayer } && on == EAnimLayer.BaseLayer)
            ECSModelResourceManager.StopAnimatorLayer(ecsUID_, (int)EAnimLayer.UpperLayer, fade);
        (layer.State, layer.On, layer.IsOver) = (state, on, false);
        layer.State.Play(ecsUID_, on, fade);
        Report(layer.Layer, false, layer.State);
    }

    /// <summary>The state goes on, but mixes its clips in another way, or counts more or less.</summary>
    void GoOn(ECSLayerPlay layer, in ECSAnimState state)
    {
        (layer.State.parameters, layer.State.stayLastFrame) = (state.parameters, state.stayLastFrame);
        if (layer.State.weight != state.weight)
            ECSModelResourceManager.SetAnimatorLayerData(ecsUID_, (int)layer.On, state.speed, layer.State.weight = state.weight);
        ECSModelResourceManager.SetAnimatorStateData(ecsUID_, layer.State.stateID, state.parameters);
    }
}
