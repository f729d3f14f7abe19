using DAraz;
using Zproto;

namespace Orvex.ZGame;

partial class CtrlCompBase
{
    bool isSwitching_;
    EActorState? nextState_;

    public ECheckEnterResult CanEnterState(EActorState toState) =>
        stateCtrlDict_.TryGetValue(toState, out var ctrl) ? ctrl.CanEnterFrom(CurrentState) : ECheckEnterResult.EFailed;

    /// <summary>Switches if the state can be entered now.</summary>
    /// <returns>whether it has begun</returns>
    public bool TrySwitchState(EActorState toState) => CanEnterState(toState) == ECheckEnterResult.ESuccess && ForceSwitchState(toState);

    /// <summary>Switches without asking. Within another switch the state waits until that one is done, and only the last that waits begins.</summary>
    /// <returns>whether the state has begun</returns>
    public bool ForceSwitchState(EActorState toState)
    {
        if (!stateCtrlDict_.ContainsKey(toState))
        {
            ZDebug.LogError("You are getting a state doesn't belong to the entity! state:{0}", toState);
            toState = EActorState.ActorStateDefault;
        }
        toState = Settle(toState);
        if (isSwitching_)
        {
            nextState_ = toState;
            return false;
        }
        OnPreSwitchState(CurrentState, toState);
        isSwitching_ = true;
        EActorState? next = null;
        try
        {
            Switch(CurrentState, toState);
            next = nextState_;
        }
        finally
        {
            isSwitching_ = false;
            nextState_ = null;
        }
        if (next is { } following)
            ForceSwitchState(following);
        return CurrentState == toState;
    }

    /// <returns>what stands for the state where the actor is now</returns>
    protected virtual EActorState Settle(EActorState toState) => toState;

    /// <summary>May still switch elsewhere before the switch begins.</summary>
    protected virtual void OnPreSwitchState(EActorState fromState, EActorState toState) { }

    protected virtual void OnStateChanged(EActorState fromState, EActorState toState) { }

    void Switch(EActorState fromState, EActorState toState)
    {
        var machine = Host.StateMachine;
        machine.Current.OnExit(toState);
        CurrentCtrlBase?.OnExit(toState);
        Host.MoveModuleComp?.MoveContext?.Reset();
        machine.SetCurrent(toState);
        CurrentCtrlBase!.OnEnter(fromState);
        machine.Current.OnEnter(fromState);
        OnStateChanged(fromState, toState);
    }
}
