using Zproto;

namespace Orvex.ZGame;

/// <summary>Is carried by a wind tunnel.</summary>
public sealed class PlayerCtrlTunnelFly : PlayerCtrlBase
{
    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateTunnelFly;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => fromState
        is EActorState.ActorStateDefault or EActorState.ActorStateJump or EActorState.ActorStateRush or EActorState.ActorStateFall
        or EActorState.ActorStateFlow or EActorState.ActorStateGlide or EActorState.ActorStateRide or EActorState.ActorStateRideControl
        ? AskStatus() : ECheckEnterResult.EFailed;

    public override EActorState GetNextState() => CharCtrl.IsGrounded ? EActorState.ActorStateDefault : EActorState.ActorStateFall;
}
