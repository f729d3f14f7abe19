/*
 * Picks the type and step of a jump that begins anew, which the base class then checks and writes
 * to the host. TryGetJumpInfo settles rides and bounces first, at step 0; for the rest, ChooseType
 * returns the first rule that fits and ChooseStep counts the chain on. CheckNextJumpEnable asks
 * the same two methods ahead of time, so a rule changed here changes its answer as well.
 */
using Zproto;

namespace Orvex.ZGame;

// Which jump a jump is: that depends on where it begins, on what the player has learned, and on what is near.
partial class CtrlJumpComp
{
    public override void TryGetJumpInfo(EActorState fromState, out EJumpType jumpType, out int jumpStep)
    {
        jumpStep = 0;
        if (Host.IsRidingControl)
            jumpType = EJumpType.ERideJump;
        else if (Host.IsBounced())
            jumpType = EJumpType.EBounceJump;
        else
        {
            jumpType = ChooseType(fromState, Host.GetAttr<bool>(EAttrLocalType.EParkourQTEState), Host.IsAutoJump());
            jumpStep = ChooseStep(fromState, jumpType);
        }
    }

    /// <summary>
    /// The order of the rules is their priority. Asking also has a side effect: CanKickWall
    /// overwrites kickWallInfo_, from which InitJumpInfo later takes the wall.
    /// </summary>
    EJumpType ChooseType(EActorState fromState, bool isPromptHit, bool isAuto)
    {
        var learned = Player.LockComp;
        // An exit type listed here decides at once; any other value falls through to the general
        // rules below.
        if (fromState == EActorState.ActorStatePedalWall)
            switch (ExitType)
            {
                case EPedalWallExitType.None:
                    return learned.IsKickWallJumpUnlocked && CanKickWall() ? EJumpType.EKickWall : EJumpType.EPedalWallStop;
                case EPedalWallExitType.End:
                    return EJumpType.EPedalWallEnd;
                case EPedalWallExitType.Stop:
                    return EJumpType.EPedalWallStop;
                case EPedalWallExitType.JumpOver:
                    return EJumpType.EPedalWallOver;
                case EPedalWallExitType.HorizontalStop:
                    return learned.IsFallenJumpUnlocked ? EJumpType.EFallen : EJumpType.EDefault;
            }
        var isFromGround = fromState == EActorState.ActorStateDefault;
        if (isInputFromDash_ && isFromGround && Host.GetAttr<bool>(EAttrLocalType.EParkourRunning))
            return EJumpType.EReverse;
        if (isAuto && isFromGround && learned.IsLazyJumpUnlocked)
            return EJumpType.ELazyJump;
        if (learned.IsKickWallJumpUnlocked && (isFromGround || fromState is EActorState.ActorStateFall or EActorState.ActorStatePedalWall) && CanKickWall())
            return EJumpType.EKickWall;
        // The host's current step counts here, whatever type it belongs to: with a maximum of 4,
        // steps up to 2 pass and step 3 does not.
        if (learned.IsFiveJumpUnlocked && fromState is EActorState.ActorStateJump or EActorState.ActorStateFall or EActorState.ActorStateFlow or EActorState.ActorStateGlide
            && Host.GetLocalAttrJumpStep() < ZParkourDataMgr.Instance.GetMaxJumpStep(Host, EJumpType.EFive) - 1)
            return EJumpType.EFive;
        return learned.IsShimmyJumpUnlocked && isPromptHit && isFromGround && HasGround() && !CharCtrl.IsSlipped ? EJumpType.EShimmy : EJumpType.EDefault;
    }

    int ChooseStep(EActorState fromState, EJumpType type)
    {
        // Relies on the exit type still being there, which is why Init clears it only after the
        // base class has chosen.
        if (fromState == EActorState.ActorStatePedalWall && ExitType != EPedalWallExitType.None)
            return 0;
        var last = Host.GetLocalAttrJumpType();
        // The same type goes on from the host's step, another type from the step last remembered
        // for it.
        var step = type == last ? Host.GetLocalAttrJumpStep() : ZParkourDataMgr.Instance.GetJumpStep(type);
        // Wraps at the end of the chain: with a maximum of 3, the steps run 0, 1, 2, 0.
        var next = step + 1 < ZParkourDataMgr.Instance.GetMaxJumpStep(Host, type) ? step + 1 : 0;
        // In the air, ordinary jumps count up without wrapping, so the result can pass the
        // maximum: with a maximum of 2, step 1 gives 2, which CheckNextJumpEnable turns down. Firm
        // ground, a holding corner or a ride starts them at 0 again.
        return type switch
        {
            EJumpType.EDefault or EJumpType.EFallen when Host.IsRiding || CharCtrl.IsGrounded && (!CharCtrl.IsSlipped || IsInCorner) => 0,
            EJumpType.EDefault or EJumpType.EFallen => fromState switch
            {
                EActorState.ActorStateDefault or EActorState.ActorStateSkill or EActorState.ActorStateJump or EActorState.ActorStateFall
                    or EActorState.ActorStateFlow or EActorState.ActorStateGlide => step + 1,
                EActorState.ActorStateSwim or EActorState.ActorStatePedalWall => 0,
                _ => Math.Max(step, 0),
            },
            EJumpType.EShimmy => last == EJumpType.EShimmy && !IsStickResting ? next : 0,
            EJumpType.EKickWall => fromState is EActorState.ActorStateFall or EActorState.ActorStateJump ? next : 0,
            // Its first step comes out of a jump already.
            EJumpType.EFive => Math.Max(step, 0) + 1,
            EJumpType.ELazyJump => next,
            _ => Math.Max(step, 0),
        };
    }
}
