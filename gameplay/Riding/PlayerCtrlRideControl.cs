using Zproto;

namespace Orvex.ZGame;

/// <summary>Steers a vehicle.</summary>
public sealed class PlayerCtrlRideControl : PlayerCtrlSeat
{
    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        // Whoever jumped just then has lost it, and could never get off.
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideLandStateDefault, true);
    }

    public override void OnExit(EActorState toState)
    {
        // The end of a ride takes it back, but something else may have kept this one from beginning.
        if (!Host.IsRiding)
            ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideLandStateDefault, false);
        base.OnExit(toState);
    }
}
