/*
 * Starts a vehicle's jump, lets CtrlVehicleJumpComp carry it, and goes on to the fall once the
 * host reports the jump's end.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>The rising half of a jump.</summary>
public sealed class VehicleCtrlJump : VehicleCtrlBase
{
    CtrlVehicleJumpComp JumpComp => Host.GetComponent<CtrlVehicleJumpComp>()!;

    /// <summary>
    /// The fall state is refused, so the jump key does nothing while the vehicle comes down.
    /// </summary>
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState is EActorState.ActorStateDefault or EActorState.ActorStateBorn ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    public override bool CheckExit(float deltaTime) => Host.IsJumpEnd();

    public override EActorState GetNextState() => EActorState.ActorStateFall;

    public override void OnEnter(EActorState fromState) => JumpComp.Init(fromState);

    public override void OnExit(EActorState toState) => JumpComp.UnInit(toState);
}
