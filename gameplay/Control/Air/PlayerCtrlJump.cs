/*
 * Decides when an actor may jump, starts and ends the jump and names the state that follows it. A
 * jump begins either on request, through CanEnterFrom, or by itself, when CheckEnter says yes
 * during the update. CtrlJumpComp carries the jump between Init in OnEnter and UnInit in OnExit,
 * so the two calls must stay paired. Getting on or off a mount restarts that component without
 * leaving the state.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The rising half of a jump.</summary>
public sealed class PlayerCtrlJump : PlayerCtrlBase, IRideLifecycle
{
    public override bool IsAutoEnterState => true;

    /// <summary>
    /// JumpAnew swaps the same two statuses by hand, so a change here has to be made there, too.
    /// </summary>
    public override EStatusSwitch SwitchCheckStatus =>
        Host.IsRiding && Host.GetRideStage() != ERideStage.ERideDown ? EStatusSwitch.RideLandStateJump : EStatusSwitch.ActorStateJump;

    CtrlJumpComp JumpComp => Comp<CtrlJumpComp>();

    public override ECheckEnterResult CanEnterFrom(EActorState fromState)
    {
        if (Host.GetAttr<int>(EAttrType.AttrCantJump) != 0)
            return ECheckEnterResult.EAttrCantEnter;
        if (Host.IsRiding && fromState != EActorState.ActorStateDefault)
            return ECheckEnterResult.EFailed;
        JumpComp.TryGetJumpInfo(fromState, out var type, out var step);
        // Steps count from 0: with a maximum of 2, steps 0 and 1 pass and step 2 is refused.
        var steps = ZParkourDataMgr.Instance.GetMaxJumpStep(Host, type);
        if (step >= steps)
            return ECheckEnterResult.EFailed;
        switch (fromState)
        {
            case EActorState.ActorStateDefault or EActorState.ActorStateSwim or EActorState.ActorStateAction or EActorState.ActorStateBorn or EActorState.ActorStateFlow
                or EActorState.ActorStateGlide or EActorState.ActorStatePedalWall or EActorState.ActorStateSelfPhoto:
                return CanPay(type, step) ? ECheckEnterResult.ESuccess : ECheckEnterResult.EEnergyNotEnough;
            case EActorState.ActorStateJump or EActorState.ActorStateFall or EActorState.ActorStateLevitation:
                // In the air a lack of energy is not told apart as it is in the case above; it
                // gives EFailed like the other refusals.
                return isJumpControllable() && CanFollow(type, steps) && CanPay(type, step) ? AskStatus() : ECheckEnterResult.EFailed;
            case EActorState.ActorStateRush when Host.GetAttr<int>(EAttrLocalType.EAttrRushStage) == (int)ERushStage.ERushCanBreakOff:
                return AskStatus();
            case EActorState.ActorStateSkill when CanLeaveSkill():
                return AskStatus();
            default:
                return ECheckEnterResult.EFailed;
        }
    }

    /// <summary>Over low things the player jumps without a key.</summary>
    public override bool CheckEnter(float deltaTime)
    {
        if (Host.IsRiding || Host.StateMachine.CurrentState != EActorState.ActorStateDefault
            || Host.GetLocalAttrVirtualMoveType() is not (EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash or EMoveType.MoveParkourRun)
            || !JumpComp.CanLazyJump())
            return false;
        // Written only when nothing here can refuse any more, because the update then forces the
        // switch without asking CanEnterFrom.
        Host.SetLocalAttrBounceJumpId(0);
        Host.SetIsAutoJump(true);
        return true;
    }

    public override bool CheckExit(float deltaTime) => Host.IsJumpEnd();

    /// <summary>
    /// Must be asked while the jump is still the current state, since levitation accepts no other
    /// state before it.
    /// </summary>
    public override EActorState GetNextState() => CtrlComp.CanEnterState(EActorState.ActorStateLevitation) == ECheckEnterResult.ESuccess
        ? EActorState.ActorStateLevitation : EActorState.ActorStateFall;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        JumpComp.Init(fromState);
        Host.SetAttr(EAttrLocalType.ECanChangeWeapon, true);
        if (Host.GetLocalAttrJumpType() != EJumpType.EDefault)
            Host.SetLocalAttrInBattleShow(false);
    }

    public override void OnExit(EActorState toState)
    {
        JumpComp.UnInit(toState);
        base.OnExit(toState);
    }

    public void OnRideUp() => JumpAnew(EStatusSwitch.ActorStateJump, EStatusSwitch.RideLandStateJump);

    public void OnRideDown() => JumpAnew(EStatusSwitch.RideLandStateJump, EStatusSwitch.ActorStateJump);

    /// <summary>
    /// The state stays the same, so neither OnExit nor OnEnter runs. The component is therefore
    /// ended and begun here, and the statuses change in between, when no jump is running in it.
    /// </summary>
    void JumpAnew(EStatusSwitch ended, EStatusSwitch begun)
    {
        JumpComp.UnInit(EActorState.ActorStateJump);
        ZStatusSwitchMgr.Instance.SetStateActive(ended, false);
        ZStatusSwitchMgr.Instance.SetStateActive(begun, true);
        JumpComp.Init(EActorState.ActorStateJump);
    }

    /// <summary>Blows can be left at any time, other skills when they are done.</summary>
    bool CanLeaveSkill() => SkillTableBase.Rows.TryGetValue(Host.GetSkillId(), out var row, false)
        && (!row.CanPlayInSky || CharCtrl is { IsGrounded: true, IsSlipped: false })
        && (row.SkillType == (int)ESkillType.SkillNormal || HasSkillState(ESkillLogicState.ESkillAfter));

    bool CanPay(EJumpType type, int step) => EnergyMgr.CheckAbilityStartable(EMotionAbility.EParkourJump, type, step);

    /// <summary>Whether a jump may come out of the jump before it.</summary>
    bool CanFollow(EJumpType type, int steps)
    {
        // With 2 steps, step 1 is the last. A default jump can then no longer follow a default or
        // five jump, but it can still follow a wall kick.
        var isLast = Host.GetLocalAttrJumpStep() >= steps - 1;
        var isSinking = Host.GetLocalAttrJumpVerVelocity() < 0;
        return type switch
        {
            EJumpType.EDefault or EJumpType.EFive => !isLast || Host.GetLocalAttrJumpType() is not (EJumpType.EDefault or EJumpType.EFive),
            EJumpType.EShimmy => isSinking && !isLast,
            EJumpType.EKickWall => isSinking,
            EJumpType.EBounceJump => true,
            _ => false,
        };
    }
}
