using Zproto;

namespace Orvex.ZGame;

/// <summary>Steers a vehicle. The server begins and ends it.</summary>
public sealed class PlayerCtrlRideControl : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState == EActorState.ActorStateDefault ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideLandStateDefault, true);
        if (fromState != EActorState.ActorStateRide)
            Comp<CtrlRideVehicleComp>().Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideLandStateDefault, false);
        if (toState != EActorState.ActorStateRide)
            Comp<CtrlRideVehicleComp>().UnInit(toState);
        base.OnExit(toState);
    }
}
