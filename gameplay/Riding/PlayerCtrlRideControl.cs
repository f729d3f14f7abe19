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
}
