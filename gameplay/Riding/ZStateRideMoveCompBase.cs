/*
 * Fits the general move display to riding: idle, walk and run become ride animations, a looping
 * buff follows the pace, and the lean comes from curves in handling_. Subclasses tell when the
 * riding stage holds and may give another ride id. Gait and ShowEffects pass that id to handling_
 * before they read from it, and UnInit releases it.
 */
using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

using CurveType = ZCurveVehicle.CurveType;

/// <summary>Shows somebody who is carried, or what carries him: it leans into bends as its curves tell.</summary>
public abstract class ZStateRideMoveCompBase : ZStateMoveComp
{
    private protected readonly RideHandling handling_ = new();

    /// <summary>What the move shows besides; 0 for nothing.</summary>
    int moveBuffId_;

    protected override Gait Gait
    {
        get
        {
            handling_.Use(RideId);
            return handling_.Gait;
        }
    }

    protected virtual int RideId => Host.GetRideId();

    protected abstract bool IsStageRiding { get; }

    protected override EAnimBase Idle => EAnimBase.ERideIdle;

    protected override bool IsIdleDue => lastMoveType_ != EMoveType.MoveIdle;

    protected override EAnimBase StraightStart => Level.IsWalk ? EAnimBase.ERideWalk : EAnimBase.ERideRun;

    protected override EAnimBase TurningStart => StraightStart;

    public override void UnInit(EActorState toState)
    {
        base.UnInit(toState);
        ShowBuff(0);
        handling_.Release();
    }

    protected override void SetLimbs(EAnimIKType type) { }

    protected override EAnimBase Stride() => Level.SpeedType is EMoveSpeedType.Run or EMoveSpeedType.Dash ? EAnimBase.ERideRun : EAnimBase.ERideWalk;

    protected override bool IsInTurningStart(float left) => startTurn_ != 0 && isTurning_;

    protected override void calTurnMoveStartData() => isStepSought_ = false;

    protected override Vector2 TurningStartParam() => LeanOfMount();

    protected override Vector2 Lean(EMoveType moveType, float speed) => LeanOfMount();

    /// <summary>
    /// For others than the player this holds while they move, and at idle until the target is
    /// reached.
    /// </summary>
    protected override bool IsAhead(EMoveType moveType) => !Host.IsPlayerCtrl && (moveType != EMoveType.MoveIdle || !Host.MoveModuleComp!.CheckVPosInTarget());

    protected override void ShowEffects()
    {
        if (!IsStageRiding)
            return;
        var pace = MoveType switch { EMoveType.MoveWalk => 0, EMoveType.MoveRun => 1, EMoveType.MoveDash => 2, _ => -1 };
        handling_.Use(RideId);
        // The cast turns a pace of -1 into a huge number, so one comparison rules out both a move
        // type without a buff and a list that is too short.
        ShowBuff(handling_.Row is { } row && (uint)pace < (uint)row.MoveShowBuffId.Length ? row.MoveShowBuffId[pace] : 0);
    }

    /// <summary>
    /// The same buff runs on without a restart. Another one has to wait for the stop, because both
    /// calls work on the one id.
    /// </summary>
    void ShowBuff(int buff)
    {
        if (buff == moveBuffId_)
            return;
        ZStateCompUtil.StopShowClientBuff(Host, ref moveBuffId_);
        ZStateCompUtil.PlayLoopShowClientBuff(Host, ref moveBuffId_, buff);
    }

    /// <summary>To the side, and how far the start has come.</summary>
    Vector2 LeanOfMount()
    {
        var sinceTurn = Now - turnTime_;
        // The sign of turn_ picks the side: a curve value of 0.6 with a turn_ of -30 gives a
        // target of -0.6.
        var target = !isTurning_ || !Gait.TurnsByAngle ? 0
            : handling_.At(isTurnContinuous_ ? CurveType.AnimXContinuous : CurveType.AnimX, sinceTurn) * (turn_ < 0 ? -1 : 1);
        var way = MathF.Abs(target - lean_);
        // The way back to 0 is timed from the end of the turn. A fresh turn goes to its target in
        // one step, and a later one follows the change curve.
        var step = !isTurning_ ? handling_.Growth(CurveType.AnimXToZeroSpeed, Now - turnEndTime_, DeltaTime)
            : isTurnFresh_ ? way : handling_.Growth(CurveType.AnimXChangeSpeed, sinceTurn, DeltaTime);
        // The clamp keeps the lean from overshooting or running backwards: from 0.2 to 0.6 the way
        // is 0.4, so a step of 1 becomes 0.4 and a negative one 0.
        lean_ = Mathf.MoveTowards(lean_, target, Math.Clamp(step, 0, way));
        return new(lean_, handling_.At(CurveType.AnimY, Now - moveStartTime_));
    }
}
