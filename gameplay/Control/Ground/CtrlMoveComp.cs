using DAraz.Interface;
using Orvex.Util;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Walks, runs and dashes where the player steers. Each frame settles on a move type, which follows from the one before; with it
/// others show the move.
/// </summary>
public partial class CtrlMoveComp : ZCtrlComponent, IUpdate
{
    /// <summary>Of the way from the facing to where the stick points, this share is turned in a sixtieth of a second.</summary>
    const float SteerShare = 0.8f;

    /// <summary>How fast those who follow a path change their speed, per second.</summary>
    const float PathEasing = 10;

    static PlayerInputController Input => PlayerInputController.Instance;

    protected CtrlMoveLevelComp Level => Host.GetComponent<CtrlMoveLevelComp>()!;

    protected virtual Gait Gait => Gait.OnFoot;

    protected static double Now => ZTimeUtils.FrameTime;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        Host.SetLocalAttrLastMoveType(FirstMoveType(fromState));
        if (Host.GetLocalAttrDashIsDashing() && isInputMoving())
            Host.SetLocalAttrInBattleShow(false);
        dashTurnStartTime_ = 0;
        BeginFacing();
    }

    public void Update(float deltaTime)
    {
        if (ZWorld.Instance.GodMode == EGodMode.EGodFly)
        {
            doGodMove(deltaTime);
            return;
        }
        if (!CanMove())
            return;
        var last = Host.GetLocalAttrLastMoveType();
        var moveType = Decide(last, deltaTime, out var speed);
        Host.SetLocalAttrVirtualMoveType(moveType);
        Host.SetAttrVirtualMoveVelocity(speed);
        if (moveType != last || isInMoveStart() || isInTurnMoveStart())
        {
            SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
            if (moveType == EMoveType.MoveIdle)
                RestFacing();
        }
        Host.SetLocalAttrLastMoveType(moveType);
    }

    public override void UnInit(EActorState toState)
    {
        dashTurnStartTime_ = dashEndStartTime_ = moveEndFinishTime_ = moveEndToIdleTime_ = 0;
        landingEndTime_ = null;
        EndMoveStart();
        if (toState != EActorState.ActorStateDefault)
            Host.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
        base.UnInit(toState);
    }

    /// <returns>false to leave the body as it is in this frame</returns>
    protected virtual bool CanMove() => true;

    /// <summary>Whoever is led by something else than the stick asks for that move here.</summary>
    protected virtual bool IsLed(out EMoveType moveType, out float speed)
    {
        (moveType, speed) = (EMoveType.MoveIdle, 0);
        return false;
    }

    protected override void OnMoveComplete() => Host.SetAttr(EAttrLocalType.EMoveAgainstTheWall,
        (Host.GetAttr<int>(EAttrLocalType.EContextMoveResult) & (int)EMoveResult.EHorHitHappened) != 0);

    /// <summary>Some states end in a move that goes on.</summary>
    EMoveType FirstMoveType(EActorState fromState)
    {
        var last = Host.GetLocalAttrLastMoveType();
        switch (fromState)
        {
            case EActorState.ActorStateSkill:
                return Host.GetInheritMoveType();
            case EActorState.ActorStateJump or EActorState.ActorStateFall when last is EMoveType.MoveRun or EMoveType.MoveDash && !isInputMoving():
                return Land(last);
            case EActorState.ActorStateJump or EActorState.ActorStateFall:
                return last;
            case EActorState.ActorStateRush when Host.GetAttr<int>(EAttrLocalType.EAttrDodgeDir) == (int)ERushDirection.ERushFront && !Host.GetLocalAttrInBattleShow():
                Level.InitSpeedType(EMoveType.MoveDash, last);
                return EMoveType.MoveDash;
            default:
                return EMoveType.MoveIdle;
        }
    }

    EMoveType Decide(EMoveType last, float deltaTime, out float speed)
    {
        if (IsLed(out var moveType, out speed))
            return moveType;
        // A dash outlives the moment in which a stick on the screen is let go.
        if (isInputMoving() || IsInputResting && Host.GetLocalAttrDashIsDashing() && Input.IsUseingJoystick && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Move))
            return IsAiming || IsPosing ? WalkSideways(last, out speed) : Go(last, deltaTime, out speed);
        if (!Host.GetAttr<bool>(EAttrLocalType.EIsWayPointMove))
            return Stop(last);
        // The path asks for the move itself, and goes on from the speed so far.
        MoveContext.Reset();
        speed = Host.GetAttrVirtualMoveVelocity();
        return EMoveType.MoveIdle;
    }

    EMoveType Go(EMoveType last, float deltaTime, out float speed)
    {
        var isWalking = IsWalking;
        var rotation = Host.GetLocalAttrVirtualRot();
        var input = CtrlComp!.GetInputDir();
        var direction = FrameShare.Turn(rotation, input, SteerShare, deltaTime);
        var isInBattleShow = Host.GetLocalAttrInBattleShow();

        speed = 0;
        var moveType = EMoveType.MoveIdle;
        if (!Dash(last, rotation, input, ref moveType, ref speed) && (IsActing || !RunParkour(deltaTime, ref moveType, ref speed)))
            (moveType, speed) = isWalking ? (EMoveType.MoveWalk, ZMoveDataMgr.GetWalkSpeed(Host)) : (EMoveType.MoveRun, ZMoveDataMgr.GetRunSpeed(Host));
        var isOnPath = Host.GetAttr<bool>(EAttrLocalType.EIsWayPointMove);
        if (isOnPath)
            speed = Mathf.Lerp(Host.GetAttrVirtualMoveVelocity(), speed, deltaTime * PathEasing);

        Level.InitSpeedType(moveType, last);
        var target = ZMathExtension.LookRotation(input, rotation);
        Host.SetLocalAttrRotInputInfoTarget(target);
        var facing = direction;
        if (!isOnPath && !isInBattleShow && moveType is EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash)
            Face(last, moveType, rotation, target, deltaTime, ref speed, ref direction, ref facing);
        if (isInBattleShow || moveType != EMoveType.MoveDashTurn && !isInMoveStart() && !isInTurnMoveStart())
            Level.CheckSpeedType(speed);

        // Who turns round in a dash slides on.
        var way = moveType == EMoveType.MoveDashTurn ? new Vector3(-direction.X, 0, -direction.Z) : new Vector3(direction.X, 0, direction.Z);
        MoveContext.SetSpeedMove(speed, way, OptionOf(true), true).SetSimpleRotate(ZMathExtension.LookRotation(facing, rotation), true);
        return moveType;
    }

    EMoveOption OptionOf(bool isMoving) => EMoveOption.EStickGround | (isMoving ? EMoveOption.ECheckGroundTag : 0)
        | (Host.GetAttr<int>(EAttrLocalType.EMultiActionState) == 1 ? EMoveOption.ECheckCliff : 0)
        | (IsInSkill ? EMoveOption.ECheckCliff | EMoveOption.ECheckSpacing : 0);

    static bool IsInputResting => Input.InputDir.SquaredLength < 1e-10f;

    bool IsActing => Host.StateMachine.CurrentState == EActorState.ActorStateAction;

    bool IsInSkill => Host.StateMachine.CurrentState == EActorState.ActorStateSkill;

    bool IsWalking => IsActing || Input.MoveInputType == EMoveInputType.Walk && !Host.GetLocalAttrInBattleShow();

    bool isInputMoving() => !IsInputResting && Input.MoveInputType != EMoveInputType.None && (!IsActing || Host.Model!.GetAttrActionIsMovable())
        && (!IsInSkill || Host.GetAttr<bool>(EAttrLocalType.EIsSkillInputEnable));
}
