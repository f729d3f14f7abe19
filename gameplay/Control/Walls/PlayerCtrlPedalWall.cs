/*
 * Decides when a player starts and stops running on a wall and leaves the movement to
 * CtrlPedalWallComp. CheckEnter gates the start, OnEnter initializes the component, and CheckExit
 * watches the exit type on the host until it is no longer None; GetNextState turns that same type
 * into the state that follows. Init has to reset the type, or the last run's reason would end the
 * new one at once.
 */
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Runs up and along a wall.</summary>
public sealed class PlayerCtrlPedalWall : PlayerCtrlBase
{
    /// <summary>Since when the player runs against a wall; null while he doesn't.</summary>
    double? runningStartTime_;

    public override bool IsAutoEnterState => true;

    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStatePedalWall;

    CtrlPedalWallComp WallComp => Comp<CtrlPedalWallComp>();

    EPedalWallExitType ExitType => (EPedalWallExitType)Host.GetAttr<int>(EAttrLocalType.EParkourPedalWallExitType);

    /// <summary>
    /// CheckEnter narrows this further: a jump is allowed here but does not pass IsFastEnough.
    /// </summary>
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => Host.GetAttr<int>(EAttrLocalType.EMultiActionState) == 0
        && fromState is EActorState.ActorStateDefault or EActorState.ActorStateJump or EActorState.ActorStateSwim or EActorState.ActorStateFall
        ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    public override bool CheckEnter(float deltaTime)
    {
        var state = Host.StateMachine.CurrentState;
        // IsFastEnough also starts and clears the run's clock, so the tests before it decide in
        // which frames that happens.
        return LockComp.IsPedalWallUnlocked && PlayerInputController.Instance.InputDir.Y > 0 && CanEnterFrom(state) == ECheckEnterResult.ESuccess
            && IsFastEnough(state) && WallComp.checkWallEnable() && EnergyMgr.CheckAbilityStartable(EMotionAbility.EParkourPedalWall, EJumpType.EDefault, 0) && IsAllowed();
    }

    public override bool CheckExit(float deltaTime)
    {
        // Written as an exit type rather than returned, so that GetNextState can read the reason
        // from the same attribute.
        if (!LockComp.IsPedalWallUnlocked || !EnergyMgr.CheckAbilityEnable(EMotionAbility.EParkourPedalWall))
            Host.SetAttr(EAttrLocalType.EParkourPedalWallExitType, (int)EPedalWallExitType.Stop);
        return ExitType != EPedalWallExitType.None;
    }

    public override EActorState GetNextState() => ExitType is EPedalWallExitType.None or EPedalWallExitType.ShortTimeStop
        ? EActorState.ActorStateFall : EActorState.ActorStateJump;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        Host.SetLocalAttrInBattleShow(false);
        WallComp.Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        runningStartTime_ = null;
        WallComp.UnInit(toState);
        base.OnExit(toState);
    }

    /// <summary>Runners have to run against the wall for a moment first; walkers stay on the ground.</summary>
    bool IsFastEnough(EActorState state)
    {
        var moveType = Host.GetLocalAttrVirtualMoveType();
        if (moveType == EMoveType.MoveRun && Host.GetAttr<bool>(EAttrLocalType.EMoveAgainstTheWall))
            runningStartTime_ ??= ZTimeUtils.FrameTime;
        else
            runningStartTime_ = null;
        // Dashing players pass at once. A runner needs the full wait: started at 10.0 with 0.3 to
        // wait, he passes at about 10.3, as ??= keeps the first moment. A falling player passes
        // too, and a swimmer unless he is climbing out.
        return state switch
        {
            EActorState.ActorStateDefault => moveType is EMoveType.MoveDash or EMoveType.MoveParkourRun
                || runningStartTime_ is { } start && ZTimeUtils.FrameTime - start >= CtrlPedalWallComp.RunToPedalWallWaitTime,
            EActorState.ActorStateSwim => Host.GetAttr<int>(EAttrLocalType.ESwimStage) != (int)ESwimStage.EAshore,
            _ => state == EActorState.ActorStateFall,
        };
    }
}
