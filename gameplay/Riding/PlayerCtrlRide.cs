/*
 * Keeps the passenger status switched on exactly between entering and leaving, around the seat
 * handling that PlayerCtrlSeat does.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Sits in a vehicle that somebody else steers.</summary>
public sealed class PlayerCtrlRide : PlayerCtrlSeat
{
    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideLandStatePassenger, true);
    }

    public override void OnExit(EActorState toState)
    {
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideLandStatePassenger, false);
        base.OnExit(toState);
    }
}
