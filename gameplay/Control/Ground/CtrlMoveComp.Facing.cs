/*
 * Turns the body towards the stick and shapes the first moments of a move. Face passes a changed
 * target to turn_, lets StartMove decide between a plain start and a turning start, scales the
 * speed, and then sets direction and facing as the gait demands. BeginFacing and RestFacing take
 * the current rotation as the last target, so that the next change is measured from it. The start
 * phases are timed from moveStartTime_.
 */
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Turns the body to where the stick points, and lets it gather speed. Who starts far off the facing turns on the spot first.
partial class CtrlMoveComp
{
    /// <summary>Smaller changes of the stick are no new wish.</summary>
    const float NewTarget = 2;

    /// <summary>Facing the target.</summary>
    const float Reached = 1;

    private protected readonly TurnCommitment turn_ = new();
    Quaternion lastRotTarget_;
    /// <summary>
    /// Negative infinity means that no start is under way: the time passed is then infinite and
    /// neither start phase applies.
    /// </summary>
    double moveStartTime_ = double.NegativeInfinity;
    protected bool isTurnMoveStart_;
    protected float turnMoveStartInterval_;
    protected float turnMoveStartTurnInterval_;
    protected float turnMoveStartAngleSpeed_;

    void BeginFacing()
    {
        turn_.Forget();
        lastRotTarget_ = Host.GetLocalAttrVirtualRot();
        Host.SetLocalAttrRotInputInfoTarget(lastRotTarget_);
        Host.SetLocalAttrRotInputInfoAngle(0);
    }

    void RestFacing()
    {
        turn_.Rest();
        lastRotTarget_ = Host.GetLocalAttrVirtualRot();
    }

    /// <param name="target">where the stick points</param>
    /// <param name="direction">where the body moves</param>
    /// <param name="facing">where it turns</param>
    void Face(EMoveType last, EMoveType moveType, Quaternion rotation, in Quaternion target, float deltaTime,
        ref float speed, ref Vector3 direction, ref Vector3 facing)
    {
        var isTurnedByAngle = Gait.TurnsByAngle;
        // Measured against the target of the previous call, which is renewed below even when the
        // change was too small to count.
        if (Quaternion.Angle(lastRotTarget_, target) >= NewTarget)
        {
            if (isTurnedByAngle)
                turn_.Commit(rotation, target, Now);
            else
                rotation = turn_.KeepSide(rotation, target, Now);
            Host.SetLocalAttrRotInputInfoAngle(turn_.Angle);
            Host.SetLocalAttrRotInputInfoContinuous(turn_.IsContinuous);
        }
        lastRotTarget_ = target;
        if (Quaternion.Angle(rotation, target) < Reached)
            turn_.Arrive(Now);
        StartMove(last, moveType, speed);
        ScaleSpeed(ref speed, deltaTime);
        // A gait that turns by angle moves where it faces, so both change together; otherwise only
        // the facing is turned and the direction stays as the caller gave it.
        if (isTurnedByAngle)
            direction = facing = turn_.Turn(rotation, target, TurnStep(deltaTime)) * Vector3.Forward;
        else if (isTurnMoveStart_ && movePassedTime() < turnMoveStartTurnInterval_)
            facing = Quaternion.RotateTowards(rotation, target, turnMoveStartAngleSpeed_ * deltaTime) * Vector3.Forward;
    }

    /// <summary>A body gathers its speed in the first moments.</summary>
    protected virtual void ScaleSpeed(ref float speed, float deltaTime)
    {
        // With a StartTime of 0.4, a body that has moved for 0.1 gets a quarter of its speed. A
        // StartTime of 0 or none skips this, which also avoids dividing by zero.
        if (isInMoveStart() && Gait.StartTime is > 0 and var startTime)
            speed *= movePassedTime() / startTime;
    }

    /// <summary>Degrees that a body which turns by angle turns in this frame.</summary>
    protected virtual float TurnStep(float deltaTime) => deltaTime * 60;

    void StartMove(EMoveType last, EMoveType moveType, float speed)
    {
        // Going from walk to run during a start recomputes its data for the new speed but leaves
        // the clock running.
        if (last == EMoveType.MoveWalk && moveType == EMoveType.MoveRun && (isInMoveStart() || isInTurnMoveStart()))
            initMoveStartData(speed);
        // Only a body that stood or was stopping starts anew; a dash has no start phase.
        if (moveType == EMoveType.MoveDash || last is not (EMoveType.MoveIdle or EMoveType.MoveDashEnd or EMoveType.MoveWalkEnd or EMoveType.MoveRunEnd
            or EMoveType.MoveWalkEndToIdle or EMoveType.MoveRunEndToIdle))
            return;
        moveStartTime_ = Now;
        // Has to be decided before initMoveStartData, which reads it to choose between turn times
        // and zeros.
        isTurnMoveStart_ = MathF.Abs(turn_.Angle) >= Global.TurnMoveStartAngle;
        initMoveStartData(speed);
        if (!isTurnMoveStart_ && Level.IgnoreMoveStart())
            moveStartTime_ = double.NegativeInfinity;
    }

    void initMoveStartData(float speed)
    {
        Host.SetAttr(EAttrLocalType.EVirtualMoveStartVelocity, speed);
        Level.CheckSpeedType(speed);
        if (isTurnMoveStart_)
            calTurnMoveStartData();
        else
            turnMoveStartInterval_ = turnMoveStartTurnInterval_ = 0;
    }

    protected virtual void calTurnMoveStartData()
    {
        (turnMoveStartInterval_, turnMoveStartTurnInterval_) = Level.IsWalk
            ? (Global.TurnWalkStartTime, Global.TurnWalkStartTurnTime) : (Global.TurnRunStartTime, Global.TurnRunStartTurnTime);
        // Spreads the angle evenly over the turn time: 90 degrees in 0.3 gives 300 degrees a
        // second.
        turnMoveStartAngleSpeed_ = turnMoveStartTurnInterval_ > 0 ? MathF.Abs(turn_.Angle) / turnMoveStartTurnInterval_ : 0;
    }

    /// <summary>As the steps count it.</summary>
    float movePassedTime() => (float)(Now - moveStartTime_) * (Gait.StartFollowsAnimation ? Host.GetAttrAnimSpeed() : 1);

    protected bool isInMoveStart() => !isTurnMoveStart_ && movePassedTime() < Gait.StartTime;

    /// <summary>
    /// Taking off the frame time ends the phase one frame before the interval is over.
    /// </summary>
    protected virtual bool isInTurnMoveStart() => isTurnMoveStart_ && movePassedTime() < turnMoveStartInterval_ - Time.DeltaTime;

    void EndMoveStart()
    {
        moveStartTime_ = double.NegativeInfinity;
        isTurnMoveStart_ = false;
        turnMoveStartInterval_ = turnMoveStartTurnInterval_ = turnMoveStartAngleSpeed_ = 0;
    }
}
