/*
 * Decides when a fall begins and ends, and leaves the movement to the same CtrlJumpComp that
 * carries jumps. CheckEnter stores the jump type, OnEnter starts the component, and CheckExit
 * reads what the component found out about the ground.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>All ways down that nothing brakes: after the top of a jump, off an edge, out of other states.</summary>
public sealed class PlayerCtrlFall : PlayerCtrlBase
{
    public override bool IsAutoEnterState => true;

    public override EStatusSwitch SwitchCheckStatus =>
        Host.IsRiding && Host.GetRideStage() != ERideStage.ERideDown ? EStatusSwitch.RideLandStateFall : EStatusSwitch.ActorStateFall;

    CtrlJumpComp JumpComp => Comp<CtrlJumpComp>();

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.ESuccess;

    /// <summary>The ground is gone, or too steep.</summary>
    public override bool CheckEnter(float deltaTime)
    {
        var state = Host.StateMachine.CurrentState;
        // From a skill, a fall may begin only in its ESkillAfter stage. Standing on ground
        // prevents it unless CheckIsSlipFall finds the slope too steep.
        if (state is not (EActorState.ActorStateDefault or EActorState.ActorStateRush or EActorState.ActorStateAction or EActorState.ActorStateSelfPhoto)
            && !(state == EActorState.ActorStateSkill && HasSkillState(ESkillLogicState.ESkillAfter))
            || CtrlComp.CheckOnGround() && !JumpComp.CheckIsSlipFall(Global.MoveSlopeLimit))
            return false;
        // Must be stored before OnEnter, because InitFallInfo looks up the configuration by this
        // type. The other states keep the type they had.
        if (state is EActorState.ActorStateDefault or EActorState.ActorStateRush)
        {
            Host.SetLocalAttrJumpType(Host.IsRiding ? EJumpType.ERideJump : LockComp.IsFallenJumpUnlocked ? EJumpType.EFallen : EJumpType.EDefault);
            Host.SetLocalAttrJumpStep(0);
        }
        return IsAllowed();
    }

    /// <summary>
    /// A body that still slips goes on falling, unless a corner holds it.
    /// </summary>
    public override bool CheckExit(float deltaTime) => JumpComp.IsOnGround && (!CharCtrl.IsSlipped || JumpComp.IsInCorner);

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        Host.SetAttr(EAttrLocalType.ECanChangeWeapon, true);
        JumpComp.Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        JumpComp.UnInit(toState);
        base.OnExit(toState);
    }
}
