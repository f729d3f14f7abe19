/*
 * Lets a vehicle fall when it loses its footing, and leaves the flight to CtrlVehicleJumpComp,
 * which the jump state uses too.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Comes down: after a jump, or because the ground is gone.</summary>
public sealed class VehicleCtrlFall : VehicleCtrlBase
{
    public override bool IsAutoEnterState => true;

    CtrlVehicleJumpComp JumpComp => Host.GetComponent<CtrlVehicleJumpComp>()!;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.ESuccess;

    public override bool CheckEnter(float deltaTime)
    {
        // Jump and skill name the fall as their next state, so this check is for the default
        // state, where a slip fall counts even on the ground.
        if (Host.StateMachine.CurrentState != EActorState.ActorStateDefault || CtrlComp.CheckOnGround() && !JumpComp.CheckIsSlipFall(Global.MoveSlopeLimit))
            return false;
        // Has to be set before entry, since InitFallInfo finds its config by this type.
        Host.SetLocalAttrJumpType(EJumpType.ERideJump);
        Host.SetLocalAttrJumpStep(0);
        return true;
    }

    public override bool CheckExit(float deltaTime) => JumpComp.IsOnGround && (!CharCtrl.IsSlipped || JumpComp.IsInCorner);

    public override void OnEnter(EActorState fromState) => JumpComp.Init(fromState);

    public override void OnExit(EActorState toState) => JumpComp.UnInit(toState);
}
