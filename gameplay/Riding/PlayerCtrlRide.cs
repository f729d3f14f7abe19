using Zproto;

namespace Orvex.ZGame;

/// <summary>Sits in a vehicle that somebody else steers. The server begins and ends it.</summary>
public sealed class PlayerCtrlRide : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState == EActorState.ActorStateDefault ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideLandStatePassenger, true);
        if (fromState != EActorState.ActorStateRideControl)
            Comp<CtrlRideVehicleComp>().Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideLandStatePassenger, false);
        if (toState != EActorState.ActorStateRideControl)
            Comp<CtrlRideVehicleComp>().UnInit(toState);
        base.OnExit(toState);
    }
}
