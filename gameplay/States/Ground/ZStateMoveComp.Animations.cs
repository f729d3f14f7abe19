/*
 * Runs after each move: OnMoveComplete settles landing dust and finished turns, then Animate
 * decides whether a clip is due and works out its blend parameters, and Show picks the clip. Show
 * also records the move type and battle show, which later frames compare to tell a new movement
 * from one that goes on. Turns on the spot come in through isTurnDue_ and onSpot_, set when the
 * turn is requested. Derived movers change single choices through the virtual members.
 */
using Orvex.Utility;
using Orvex.ZAnim;
using Tiderun;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Chooses the animation that fits how the actor moves.
public partial class ZStateMoveComp
{
    /// <summary>Squared, in metres: who moved less did not move.</summary>
    const float Still = 1e-4f;

    /// <summary>From each animation of moving to the one for fights.</summary>
    const int ForBattle = EAnimBase.EBattleWalk - EAnimBase.EWalk;

    const EAttrType AttrIsUnderGround = EAttrType.Attr92;

    /// <summary>
    /// Animate compares this and lastRotation_ with what is drawn now, to tell a host that stands
    /// from one that is still sliding or turning.
    /// </summary>
    Vector3 lastPosition_;
    Quaternion lastRotation_ = Quaternion.Identity;

    /// <summary>Degrees that the body turned in this frame.</summary>
    float turned_;

    /// <summary>
    /// Battle show as it was at the last Show; a difference makes an idle clip due again.
    /// </summary>
    bool isInBattleShow_;
    bool isUnderGround_;
    /// <summary>
    /// When the present run-out began; RunOut measures its progress from here.
    /// </summary>
    double moveEndTime_;

    /// <summary>What is drawn of others is still above the ground when they have landed.</summary>
    bool isDustDue_;

    protected override void OnMoveComplete()
    {
        // The dust waits until the drawn body is at most MoveStepOffset above the virtual
        // position.
        if (isDustDue_ && Host.GetAttrGoPosition().Y - Host.GetLocalAttrVirtualPos().Y <= Global.MoveStepOffset)
        {
            isDustDue_ = false;
            MoveEffects.Land(Host);
        }
        // Either flag, arrival or the end of the curve, finishes the turn. The type is set to idle
        // before the event goes out, so whoever hears it finds the host already idle.
        if (MoveType is EMoveType.MoveRotate or EMoveType.MoveSitRotate
            && ((ERotateResult)Host.GetAttr<int>(EAttrLocalType.EContextRotateGOResult) & (ERotateResult.EArrive | ERotateResult.ECurveEnded)) != 0)
        {
            Host.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
            GlobalBroker.GetPublisher<EntityRotateCompleteEvent>().Publish(new(Host));
        }
        Animate();
        if (Host.EntType == EEntityType.EntChar)
            MoveEffects.Wade(Host);
        // Turn starts a turn on the spot only if the target differs from this, so storing it here
        // keeps one target from starting the same turn in each frame.
        lastVirtualRotation_ = Host.GetLocalAttrVirtualRot();
    }

    protected void Animate()
    {
        // Skills, mounts and seats move those who use them, get on or sit down.
        if (Host.StateMachine.CurrentState == EActorState.ActorStateSkill || Host.IsRiding && !Host.IsRideUpEnd()
            || Host.GetInteractSitStage() is EInteractSitStage.EStart or EInteractSitStage.EEnd)
            return;
        var moveType = MoveType;
        // Has to be set before the switch: besides the parameters below, Lean reads it on the way
        // through Show and Go.
        turned_ = AngleAbout(lastRotation_, Host.GetAttrGoRotation());
        switch (moveType)
        {
            case EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash or EMoveType.MovePatrol or EMoveType.MovePatrolRun or EMoveType.MoveParkourRun:
                // A turn of 45 degrees in the frame gives 0.25, one of -90 gives -0.5.
                Show(moveType, new(turned_ / 180, 1));
                break;
            case EMoveType.MoveFlyDash:
                Show(moveType, new(turned_ / 180, 0));
                break;
            case EMoveType.MoveRotate or EMoveType.MoveSitRotate when !Mathf.Approximately(onSpot_, 0):
                // Up to a quarter turn only the side counts, beyond it the size too: -45 gives -1,
                // 135 gives 1.5 and -180 gives -2.
                Show(moveType, new(MathF.Abs(onSpot_) <= Quarter ? MathF.Sign(onSpot_) : onSpot_ / Quarter, 0));
                break;
            case EMoveType.MoveAlert:
                Show(moveType, AlertDirection());
                break;
            // A host that really stands needs its idle clip only when something about it has
            // changed. One that is idle but still drifts falls through to the last case.
            case EMoveType.MoveIdle when (Host.GetAttrGoPosition() - lastPosition_).SquaredLength < Still && Mathf.Approximately(turned_, 0):
                if (IsIdleDue)
                    Show(moveType, default);
                break;
            case EMoveType.MoveRotate or EMoveType.MoveSitRotate:
                break;
            case EMoveType.MoveDashEnd or EMoveType.MoveJumpEndToIdle:
            // Whatever reaches this case waits while a landing clip plays, so that the landing is
            // not cut off. The two types above it are shown regardless.
            case var _ when CurrentAnimation is not (EAnimBase.EBattleJumpEnd or EAnimBase.EJumpEnd or EAnimBase.EBounceEnd or EAnimBase.EParkourJumpEnd or EAnimBase.ERideJumpEnd):
                Show(moveType, default);
                break;
        }
    }

    void Show(EMoveType moveType, Vector2 param)
    {
        switch (moveType)
        {
            // Has to stand before the single cases, since the first match wins. The first
            // parameter is 0 for the invited one and 1 for the other; the second is 3 for a run, 2
            // for a walk and 1 otherwise.
            case EMoveType.MoveIdle or EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash or EMoveType.MovePatrol or EMoveType.MovePatrolRun when Together is not EMultActionState.Null and var role:
                Play(EAnimBase.EMultiAction, new(role == EMultActionState.Invited ? 0 : 1, moveType switch { EMoveType.MoveRun => 3, EMoveType.MoveWalk => 2, _ => 1 }));
                break;
            case EMoveType.MoveIdle:
                // Recorded with the clip that it chooses; otherwise IsIdleDue would stay true
                // after a change and ask for the clip in each frame.
                isUnderGround_ = IsUnderGround;
                Play(Host.GetInteractSitStage() == EInteractSitStage.ELoop ? EAnimBase.ESitLoop : Idle);
                break;
            case EMoveType.MoveWalk when IsOnPath:
                Play(EAnimBase.EWayPointMove, param);
                break;
            case EMoveType.MoveRun or EMoveType.MoveDash when IsOnPath:
                // Sideways input of -1, 0 or 1 becomes 0, 1 or 2.
                Play(EAnimBase.EWayPointRun, new(PlayerInputController.Instance.InputDir.X + 1, param.Y));
                break;
            case EMoveType.MoveWalk or EMoveType.MoveRun or EMoveType.MoveDash or EMoveType.MovePatrol or EMoveType.MovePatrolRun:
                Go(moveType, param);
                break;
            case EMoveType.MoveDashEnd:
                EndUpperClips();
                Play(EAnimBase.EDashEnd);
                break;
            case EMoveType.MoveAlert:
                Play(EAnimBase.EAlertMove, param);
                break;
            case EMoveType.MoveFlyDash:
                Play(EAnimBase.EMoveFlyRush, param);
                break;
            case EMoveType.MoveParkourRun:
                Play(EAnimBase.EParkourRun, new(ZParkourDataMgr.Instance.GetParkourRunMixStep(Host.GetAttrVirtualMoveVelocity()), 0));
                break;
            // The flag is used up here, so a turn starts its clip once, though this type is shown
            // in many frames.
            case EMoveType.MoveRotate when isTurnDue_:
                isTurnDue_ = false;
                Play(EAnimBase.ERot, param, 0);
                break;
            case EMoveType.MoveSitRotate when isTurnDue_:
                isTurnDue_ = false;
                Play(param.X < 0 ? EAnimBase.ESitTurnL : EAnimBase.ESitTurnR, default, 0, true, 0);
                break;
            // Only the first frame of the turn starts the sequence; starting it again in later
            // ones would hold it at its beginning.
            case EMoveType.MoveDashTurn when lastMoveType_ != moveType:
                TurnRound();
                break;
            case EMoveType.MoveWalkEnd or EMoveType.MoveRunEnd:
                RunOut(moveType);
                break;
            case EMoveType.MoveWalkEndToIdle or EMoveType.MoveRunEndToIdle:
                Play(Level.MoveEndSpeedType == EMoveSpeedType.Walk ? EAnimBase.EWalkEnd : EAnimBase.ERunEnd);
                break;
        }
        // Set after the switch, because the cases above and RunOut still compare with the type
        // shown before.
        lastMoveType_ = moveType;
        isInBattleShow_ = Host.GetLocalAttrInBattleShow();
    }

    /// <summary>Another way to stand has to be shown.</summary>
    protected virtual bool IsIdleDue => lastMoveType_ != EMoveType.MoveIdle || isInBattleShow_ != Host.GetLocalAttrInBattleShow() || isUnderGround_ != IsUnderGround;

    protected virtual EAnimBase Idle =>
        IsUnderGround ? EAnimBase.EUndergroundIdle : Host.GetLocalAttrInBattleShow() ? EAnimBase.EBattleIdle : EAnimBase.EIdle;

    bool IsOnPath => Host.IsPlayer && Host.GetAttr<bool>(EAttrLocalType.EIsWayPointMove);

    /// <summary>Two who hold hands move alike.</summary>
    EMultActionState Together => (EMultActionState)Host.GetAttr<int>(EAttrLocalType.EMultiActionState);

    bool IsUnderGround => Host.GetAttr<int>(AttrIsUnderGround, true) > 0;

    /// <summary>Where the way leads, seen from the body: to the right and to the front.</summary>
    Vector2 AlertDirection()
    {
        var way = Host.GetAttr<Vector3>(EAttrLocalType.EVirtualMoveDir);
        way.Y = 0;
        // No direction means no angle to measure; flying monsters also get the neutral parameter.
        if (way == Vector3.Zero || Host is MonsterEnt { IsFlying: true })
            return default;
        var (sin, cos) = MathF.SinCos(AngleAbout(Host.GetLocalAttrVirtualRot() * Vector3.Forward, way) * Mathf.Deg2Rad);
        // The result has a length of one half: straight ahead gives (0, 0.5), straight to the
        // right (0.5, 0).
        return new(sin / 2, cos / 2);
    }

    /// <summary>A dash that turns goes on with the foot that is in front then.</summary>
    void TurnRound()
    {
        // A negative angle is a turn to the left. Outside battle the dash that follows then enters
        // at DashStep, 0.45, and after a turn to the right at 0.
        var isToLeft = AngleAbout(Host.GetAttrGoRotation(), Host.GetLocalAttrVirtualRot()) < 0;
        var turn = (EAnimBase.EDashTurn, new Vector2(isToLeft ? 1 : 0, 0));
        if (Host.GetLocalAttrInBattleShow())
            Play([turn, (EAnimBase.EBattleDash, default)], [-1, -1]);
        else
            Play([turn, (EAnimBase.EDash, new(0, 1))], [-1, isToLeft ? DashStep : 0]);
    }

    void RunOut(EMoveType moveType)
    {
        // Only the first frame of a run-out sets its time and speed type, so the clip and its
        // duration stay the same until it ends.
        if (lastMoveType_ != moveType)
        {
            moveEndTime_ = Now;
            Level.CheckSpeedType2MoveEnd();
        }
        var (animation, duration) = Level.MoveEndSpeedType == EMoveSpeedType.Walk ? (EAnimBase.EWalk, Global.WalkEndTime) : (EAnimBase.ERun, Global.RunEndTime);
        // The second parameter climbs from 1 to 2 over the duration: 0.1 seconds into 0.4 gives
        // 1.25.
        Play(animation, new(0, 1 + ZMathExtension.Divide((float)(Now - moveEndTime_), duration)));
    }

    protected virtual void PlayLanding()
    {
        if (Host.IsPlayer)
            MoveEffects.Land(Host);
        else
            isDustDue_ = true;
        var jumpType = Host.GetLocalAttrJumpType();
        // A bounce goes before battle show, and battle show before the other jump types. The
        // subtraction makes the first bounce id 0, the next 1.
        if (jumpType == EJumpType.EBounceJump)
            Play(EAnimBase.EBounceEnd, new(Host.GetLocalAttrBounceJumpId() - (int)EJumpType.EBounceJump, 0));
        else
            Play(Host.GetLocalAttrInBattleShow() ? EAnimBase.EBattleJumpEnd : jumpType switch
            {
                EJumpType.EDefault => EAnimBase.EJumpEnd,
                EJumpType.ELazyJump => EAnimBase.ELazyJumpEnd,
                _ => EAnimBase.EParkourJumpEnd,
            });
    }
}
