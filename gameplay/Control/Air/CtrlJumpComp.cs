/*
 * Adds the player's own rules to the shared flight: what a take-off costs, how fast it is, and
 * which marks lead to which jump. The base Init calls InitJumpInfo or InitFallInfo when a flight
 * begins anew, and TakeOff works out the speeds that InitJumpInfo stores on the host. The marks
 * for dash, automatic jump, bounce and prompt must be set before Init, which reads them and then
 * clears them when a jump starts. UnInit may offer a shimmy jump after a landing, and
 * CheckNextJumpEnable answers beforehand whether a jump could follow.
 */
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player's jumps: out of a run, off a wall, out of other jumps, over what lies in the way.</summary>
public sealed partial class CtrlJumpComp : CtrlJumpBase
{
    /// <summary>
    /// Makes a jump from a parkour run a reverse one; good for one jump, as ForgetOccasion clears
    /// it.
    /// </summary>
    bool isInputFromDash_;

    PlayerCtrlComp Player => (PlayerCtrlComp)CtrlComp!;

    EPedalWallExitType ExitType => (EPedalWallExitType)Host.GetAttr<int>(EAttrLocalType.EParkourPedalWallExitType);

    /// <summary>The next jump comes from the dash key.</summary>
    public void SetInputDash() => isInputFromDash_ = true;

    public override void Init(EActorState fromState)
    {
        // Has to come first: it chooses the jump and takes off by the exit type, dash, bounce and
        // prompt marks that are cleared below.
        base.Init(fromState);
        if (fromState == EActorState.ActorStatePedalWall)
            Host.SetAttr(EAttrLocalType.EParkourPedalWallExitType, (int)EPedalWallExitType.None);
        if (CurrentState != EActorState.ActorStateJump)
            return;
        if (fromState is EActorState.ActorStateFall or EActorState.ActorStateJump)
            Host.SetLocalAttrInBattleShow(false);
        TellStyle();
        // The id stays while a bounce jump is under way.
        if (Host.GetLocalAttrJumpType() != EJumpType.EBounceJump)
            Host.SetLocalAttrBounceJumpId(0);
        ForgetOccasion();
        Host.SetIsBounced(false);
        Host.SetAttr(EAttrLocalType.EParkourQTEState, false);
    }

    public override void UnInit(EActorState toState)
    {
        // A landing on foot earns the offer, unless a skill follows.
        if (toState != EActorState.ActorStateSkill && IsOnGround && !Host.IsRiding)
            OfferShimmyJump();
        ForgetOccasion();
        // Jump and fall still belong to the same flight, so the bounce id outlives the change
        // between them.
        if (toState is not (EActorState.ActorStateJump or EActorState.ActorStateFall))
            Host.SetLocalAttrBounceJumpId(0);
        base.UnInit(toState);
    }

    /// <summary>Whether the next jump is of a kind, and can be paid for.</summary>
    public bool CheckNextJumpEnable(EActorState fromState, EJumpType checkType, out int targetStep)
    {
        targetStep = 0;
        // Asks as if the prompt had been hit and the jump were not automatic, so ELazyJump never
        // matches here.
        if (ChooseType(fromState, true, false) != checkType)
            return false;
        targetStep = ChooseStep(fromState, checkType);
        return targetStep < ZParkourDataMgr.Instance.GetMaxJumpStep(Host, checkType)
            && Player.EnergyMgr.CheckAbilityStartable(EMotionAbility.EParkourJump, checkType, targetStep);
    }

    protected override void InitJumpInfo(EActorState fromState)
    {
        // The base class has already stored type, step and a configuration that is not null.
        var (type, step) = (Host.GetLocalAttrJumpType(), Host.GetLocalAttrJumpStep());
        var (horizontal, vertical, speed) = TakeOff(fromState, JumpConfig!, step);
        Host.SetLocalAttrJumpHorVector(horizontal);
        Host.SetLocalAttrJumpVerVelocity(vertical);
        Player.EnergyMgr.ConsumeEnergy(EMotionAbility.EParkourJump, type, step);
        // Later steps of a chain keep the speed of the first.
        if (fromState == EActorState.ActorStateDefault || step == 0 || type == EJumpType.EFive && step == 1)
            JumpStartHorVelocity = speed < 0 ? -horizontal.Length : horizontal.Length;
        // This type is chosen only after CanKickWall succeeded, so the hit belongs to this jump.
        if (type == EJumpType.EKickWall)
        {
            Host.SetLocalAttrJumpKickWallPos(kickWallInfo_.Point);
            Host.SetLocalAttrJumpKickWallNormal(Quaternion.FromToRotation(Vector3.Up, kickWallInfo_.Normal));
        }
    }

    protected override void InitFallInfo(EActorState fromState)
    {
        // A bounce lives on only in a fall that comes straight from the jump; otherwise type, step
        // and horizontal speed start afresh. This comes before the configuration is looked up,
        // since the lookup goes by the type.
        if (Host.GetLocalAttrJumpType() == EJumpType.EBounceJump && fromState != EActorState.ActorStateJump || ZParkourDataUtil.IsExitStateType(Host))
        {
            Host.SetLocalAttrJumpType(Host.GetRideStage() == ERideStage.ERiding ? EJumpType.ERideJump : EJumpType.EDefault);
            Host.SetLocalAttrJumpStep(0);
            Host.SetLocalAttrJumpHorVector(Vector3.Zero);
        }
        JumpConfig = FindConfig(Host.GetLocalAttrJumpType());
        // States not named here keep the horizontal vector that the host already has.
        switch (fromState)
        {
            case EActorState.ActorStateTunnelFly or EActorState.ActorStateLevitation:
                Host.SetLocalAttrJumpHorVector(Vector3.Zero);
                break;
            case EActorState.ActorStateDefault:
                JumpStartHorVelocity = Host.GetAttrVirtualMoveVelocity();
                Host.SetLocalAttrJumpHorVector(CtrlComp!.GetInputDir() * JumpStartHorVelocity);
                break;
            case EActorState.ActorStateSkill when Host.GetAttr<bool>(EAttrLocalType.ESkillInheritMotionSpeed):
                // Splits the skill's motion: (3, -2, 4) gives a level vector (3, 0, 4), a start
                // speed of 5 and a vertical speed of -2.
                var velocity = Host.GetAttr<Vector3>(EAttrLocalType.EContextMoveAverageRealSpeed);
                var level = new Vector3(velocity.X, 0, velocity.Z);
                Host.SetLocalAttrJumpHorVector(level);
                Host.SetLocalAttrJumpVerVelocity(velocity.Y);
                JumpStartHorVelocity = level.Length;
                break;
        }
    }

    (Vector3 Horizontal, float Vertical, float Speed) TakeOff(EActorState fromState, ParkourJumpConfig config, int step)
    {
        // The curve will move the body, so no vertical speed is needed and the horizontal vector
        // stays.
        if (config.PathType == EJumpPathType.EPath)
            return (Host.GetLocalAttrJumpHorVector(), 0, 0);
        if (Host.IsBounced())
        {
            var bounce = Host.GetLocalAttrBounceJumpVel();
            return (new(bounce.X, 0, bounce.Z), bounce.Y, bounce.Length);
        }
        var isRush = fromState == EActorState.ActorStateRush;
        // The first that applies wins: rush speed, a configured HV0 other than 0, the ground
        // speed, or the speed left over in the air.
        var speed = isRush ? Global.RushVelocity : config.HV0 != 0 ? config.HV0
            : fromState == EActorState.ActorStateDefault ? Host.GetAttrVirtualMoveVelocity() : Host.GetLocalAttrJumpHorVector().Length;
        var rotation = Host.GetLocalAttrVirtualRot();
        var direction = isRush || IsStickResting ? rotation * Vector3.Forward : CtrlComp!.GetInputDir();
        // Out of a rush with the stick at rest, the jump gets no horizontal speed.
        var horizontal = isRush && IsStickResting ? Vector3.Zero : direction * speed;
        // A negative speed means flying backwards: with HV0 of -3 the body moves against the
        // direction, yet faces along it, and InitJumpInfo stores -3 as the start speed.
        JumpForwardRot = ZMathExtension.LookRotation(speed < 0 ? -horizontal : horizontal, rotation);
        return (horizontal, config.GetVerVelocity(step), speed);
    }

    /// <summary>
    /// Without this, one dash or automatic jump would still shape the choice of the next.
    /// </summary>
    void ForgetOccasion()
    {
        isInputFromDash_ = false;
        Host.SetIsAutoJump(false);
    }

    void TellStyle()
    {
        // Step 2 of a five jump gives 14. Steps above 4 would run into the 17 of EFallen, and 0
        // sends nothing.
        var style = Host.GetLocalAttrJumpType() switch
        {
            EJumpType.EReverse => 10,
            EJumpType.EKickWall => 11,
            EJumpType.EFive => 12 + Host.GetLocalAttrJumpStep(),
            EJumpType.EFallen => 17,
            _ => 0,
        };
        if (style != 0)
            CallLuaBridge.DispatchEvent("OnParkourStylePushItem", style);
    }

    void OfferShimmyJump()
    {
        if (!Player.LockComp.IsShimmyJumpUnlocked)
            return;
        var jumps = ZParkourDataMgr.Instance;
        // After a shimmy jump the chain goes on with its next step, after other jumps it begins at
        // 0; the energy check below depends on that step.
        var step = Host.GetLocalAttrJumpType() == EJumpType.EShimmy
            ? jumps.TryGetNextJumpStep(EJumpType.EShimmy, Host.GetLocalAttrJumpStep(), jumps.GetMaxJumpStep(Host, EJumpType.EShimmy)) : 0;
        if (Player.EnergyMgr.CheckAbilityStartable(EMotionAbility.EParkourJump, EJumpType.EShimmy, step))
            Player.CreateQTETrigger();
    }
}
