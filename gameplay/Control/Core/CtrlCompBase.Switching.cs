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
    public void TrySwitchState(EActorState toState)
    {
        if (CanEnterState(toState) == ECheckEnterResult.ESuccess)
            ForceSwitchState(toState);
    }

    /// <summary>Switches without asking. Switches that this one leads to wait until it is done.</summary>
    public void ForceSwitchState(EActorState toState)
    {
        if (!stateCtrlDict_.ContainsKey(toState))
        {
            ZDebug.LogError("You are getting a state doesn't belong to the entity! state:{0}", toState);
            toState = EActorState.ActorStateDefault;
        }
        if (isSwitching_)
        {
            nextState_ = toState;
            return;
        }
        OnPreSwitchState(CurrentState, toState);
        isSwitching_ = true;
        try
        {
            Switch(CurrentState, toState);
        }
        finally
        {
            isSwitching_ = false;
        }
        if (nextState_ is { } next)
        {
            nextState_ = null;
            ForceSwitchState(next);
        }
    }

    /// <summary>May still switch elsewhere before the switch begins.</summary>
    protected virtual void OnPreSwitchState(EActorState fromState, EActorState toState) { }

    protected virtual void OnStateChanged(EActorState fromState, EActorState toState) { }

    void Switch(EActorState fromState, EActorState toState)
    {
        var machine = Host.StateMachine;
        machine.Current.OnExit(toState);
        CurrentCtrlBase?.OnExit(toState);
        Host.MoveModuleComp?.MoveContext?.Reset();
        Host.SetLocalAttrState((int)toState);
        machine.SetCurrent(toState);
        CurrentCtrlBase!.OnEnter(fromState);
        machine.Current.OnEnter(fromState);
        OnStateChanged(fromState, toState);
    }
}
