using Zproto;

namespace Orvex.ZGame;

/// <summary>In the air, each kind in its own way.</summary>
sealed class ZStateJump(EActorState state) : ZState(state)
{
    ZStateComponent? Flyer => (ZStateComponent?)Host.GetComponent<ZStateJumpComp>() ?? Host.GetComponent<ZStateVehicleJumpComp>();

    public override void OnEnter(EActorState lastState) => Flyer?.Init(lastState);

    public override void OnExit(EActorState toState) => Flyer?.UnInit(toState);
}
