using Orvex.Util;
using Orvex.Utility;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Shows who stands or moves on their feet. What is drawn follows the entity's pose, and its animation follows from how it really moved.
/// </summary>
public partial class ZStateMoveComp : ZStateComponent
{
    /// <summary>Frames for which a landing is seen before the move goes on.</summary>
    const int LandingFrames = 2;

    readonly ZEventHandler<bool> onShown_;
    ZStateMoveLevelComp? level_;
    EActorState fromState_;

    /// <summary>What was shown last.</summary>
    protected EMoveType lastMoveType_;

    /// <summary>The body follows in the next frame even if it seems to be there.</summary>
    protected bool isForced_;
    int updates_;
    int landingFrames_ = -1;

    public ZStateMoveComp() => onShown_ = new(isShown => isForced_ |= isShown);

    protected ZStateMoveLevelComp Level => level_ ??= Host.GetComponent<ZStateMoveLevelComp>()!;

    protected virtual Gait Gait => Gait.OnFoot;

    protected static double Now => ZTimeUtils.FrameTime;

    protected EMoveType MoveType => Host.GetLocalAttrVirtualMoveType();

    /// <summary>Some kinds cannot jump, whatever the server says.</summary>
    bool IsAfterJump => fromState_ is EActorState.ActorStateJump or EActorState.ActorStateFall && Host.PureComponents.Has<LocalAttrJumpComponent>();

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        fromState_ = fromState;
        updates_ = 0;
        landingFrames_ = -1;
        // Else a turn on the spot that was cut off would seem done.
        lastVirtualRotation_ = Host.GetAttrGoRotation();
        RestTurn();
        if (!IsAfterJump)
            lastMoveType_ = EMoveType.MoveIdle;
        isForced_ = fromState != EActorState.ActorStateResurrection;
        if (IsAfterJump)
            PlayLanding();
        else if (!isForced_)
            Play(EAnimBase.EStiffStandup);
        else if (!GoesOnAfter(fromState, Host.StateMachine.CurrentState) && !(fromState == EActorState.ActorStateInteraction && Host.GetKeepActionOnExit()))
            PlayFirst();
        SetLimbs(EAnimIKType.EMove);
        Host.RegEvent(EEventLocalType.LODSwitchVisible, onShown_);
    }

    public override void UnInit(EActorState toState)
    {
        Host.GetComponent<ParkourShowComp>()?.OnExitState();
        MoveEffects.StopWading(Host);
        base.UnInit(toState);
        Host.UnregEvent(EEventLocalType.LODSwitchVisible, onShown_);
        SetLimbs(EAnimIKType.ENone);
        isUnderGround_ = isTurnDue_ = isForced_ = isStepSought_ = isDustDue_ = false;
        moveStartTime_ = double.NegativeInfinity;
        lean_ = onSpot_ = startTurn_ = 0;
    }

    public override void OnDestroy() => level_ = null;

    public override void Update(float deltaTime)
    {
        if (++updates_ == 1 && IsAfterJump)
            MoveOnAfterLanding();
        if (landingFrames_ >= 0)
            landingFrames_--;
        var (position, rotation) = (Host.GetAttrGoPosition(), Host.GetAttrGoRotation());
        (lastPosition_, lastRotation_) = (position, rotation);
        if (!CanMove())
            return;

        var moveType = MoveType;
        isForced_ |= moveType != lastMoveType_ || IsInTurningStart(deltaTime);
        var mover = Host.MoveModuleComp!;
        var isThere = Host.IsStatic || !isForced_ && mover.CheckGoPosInTarget() && mover.CheckVPosInTarget();
        var isTurned = !isForced_ && ZMathExtension.QuaternionEqual(Host.GetLocalAttrVirtualRot(), rotation);
        AdjustMove(ref isThere, ref isTurned);
        isForced_ = false;

        Level.InitSpeedType(moveType, lastMoveType_);
        if (moveType != lastMoveType_)
        {
            if (lastMoveType_ is EMoveType.MoveWalk or EMoveType.MoveRun)
                Level.SetMoveEndTime();
            Host.FireEvent(EEventLocalType.OnMoveTypeChanged, lastMoveType_, moveType);
        }
        if (Host.IsPlayerCtrl && !Host.GetLocalAttrInBattleShow())
            FollowInput(moveType);

        var isPredicted = IsAhead(moveType);
        if (isThere)
            Context.ResetMove();
        else if (Host.GetComponent<SimulateHandInHandComp>() is { Enabled: true } led)
            Context.SetSimpleMove(led.FollowLeader(position, deltaTime), MoveOption, false);
        else
            Move(moveType, isPredicted);
        if (isTurned)
            Context.ResetRotate();
        else
            Turn(moveType, isPredicted);
        ShowEffects();
        if (moveType == EMoveType.MoveIdle && lastMoveType_ != EMoveType.MoveIdle)
            RestTurn();
    }

    /// <summary>How the limbs meet what is round the body.</summary>
    protected virtual void SetLimbs(EAnimIKType type) => Host.SetAttr(EAttrModelType.EModelAnimIKType, (int)type);

    protected virtual void PlayFirst() => Show(EMoveType.MoveIdle, default);

    /// <returns>false to leave the body as it is in this frame</returns>
    protected virtual bool CanMove() => true;

    /// <param name="isThere">the body need not move</param>
    /// <param name="isTurned">it need not turn</param>
    protected virtual void AdjustMove(ref bool isThere, ref bool isTurned) { }

    /// <summary>Effects that last as long as the body moves so.</summary>
    protected virtual void ShowEffects() { }

    /// <summary>What the state before has begun to play still fits.</summary>
    static bool GoesOnAfter(EActorState fromState, EActorState state) => fromState switch
    {
        EActorState.ActorStateSkill => state != EActorState.ActorStateDefault,
        EActorState.ActorStateAction or EActorState.ActorStateInteraction => state == fromState,
        _ => false,
    };

    /// <summary>Who ran before a jump and runs on keeps its stride.</summary>
    void MoveOnAfterLanding()
    {
        switch (lastMoveType_, MoveType)
        {
            case (EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash, EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash):
                landingFrames_ = LandingFrames;
                isStepSought_ = true;
                break;
            case (EMoveType.MoveRun or EMoveType.MoveDash, EMoveType.MoveWalkEnd):
                lastMoveType_ = EMoveType.MoveWalk;
                Level.SetSpeedType(EMoveSpeedType.Walk, false);
                break;
            default:
                lastMoveType_ = EMoveType.MoveIdle;
                break;
        }
    }

    /// <summary>Sees new turns of the stick, and how a move starts.</summary>
    void FollowInput(EMoveType moveType)
    {
        FollowTurn();
        if (moveType is not (EMoveType.MoveWalk or EMoveType.MoveRun))
            return;
        if (lastMoveType_ is EMoveType.MoveIdle or EMoveType.MoveDashEnd or EMoveType.MoveWalkEnd or EMoveType.MoveRunEnd
            or EMoveType.MoveWalkEndToIdle or EMoveType.MoveRunEndToIdle)
        {
            lean_ = 0;
            moveStartTime_ = Now;
            BeginStart();
            if (startTurn_ == 0 && Level.IgnoreMoveStart())
                moveStartTime_ = double.NegativeInfinity;
        }
        else if (moveType == EMoveType.MoveRun && lastMoveType_ == EMoveType.MoveWalk && (IsInStraightStart || IsInTurningStart(0)))
            BeginStart();
    }

    /// <summary>Others are shown where they will be by now.</summary>
    protected virtual bool IsAhead(EMoveType moveType)
    {
        if (Host.IsStatic || Host.IsClientCtrl || Host.IsPlayer && Host.CtrlComp is { Enabled: true })
            return false;
        return moveType == EMoveType.MoveIdle && !Host.IsPlayer ? !Host.MoveModuleComp!.CheckVPosInTarget() : moveType != EMoveType.MoveRotate;
    }

    protected virtual EMoveOption MoveOption => IsOnFeet() ? EMoveOption.EStickGround : 0;

    protected virtual void Move(EMoveType moveType, bool isPredicted)
    {
        var option = MoveOption;
        if (isPredicted && moveType != EMoveType.MoveIdle && Host.GetAttr<bool>(EAttrModelType.EModelMultipod))
            option |= EMoveOption.EMoveForRotate;
        var (speed, way) = (ZStateCompUtil.GetGOMoveVelocity(Host), Host.GetLocalAttrVirtualRot() * Vector3.Forward);
        if (moveType == EMoveType.MoveByForce && !Host.IsPlayer)
        {
            way = way * speed + Host.GetAttrMoveForce();
            (speed, way) = (way.Length, way.Normalized);
        }
        Context.SetSpeedMove(speed, way, option, isPredicted);
    }
}
