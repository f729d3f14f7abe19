using DAraz.Pool.Collections;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Turns what is drawn, on the spot, in a start and on the way.
public partial class ZStateMoveComp
{
    const float Quarter = 90;

    /// <summary>Smaller changes of the stick are no new wish.</summary>
    const float LeastTurn = 2;

    /// <summary>Facing the target.</summary>
    const float Reached = 1;

    Quaternion lastTurnTarget_ = Quaternion.Identity;

    /// <summary>Degrees of the last turn of the stick.</summary>
    protected float turn_;

    /// <summary>When the last turn of the stick came, and when the body had followed.</summary>
    protected double turnTime_, turnEndTime_;

    /// <summary>The body does not face yet where the stick has turned.</summary>
    protected bool isTurning_;

    protected bool isTurnContinuous_;

    /// <summary>The turn is the first, and began upright.</summary>
    protected bool isTurnFresh_;

    /// <summary>Degrees of the last turn on the spot.</summary>
    float onSpot_;

    bool isTurnDue_;
    protected double moveStartTime_ = double.NegativeInfinity;

    /// <summary>Degrees by which a start turns, whatever the stick does meanwhile; 0 for a straight one.</summary>
    protected float startTurn_;

    protected float startDuration_;
    protected float startTurnDuration_;
    Quaternion lastVirtualRotation_ = Quaternion.Identity;

    float StartPassed => (float)(Now - moveStartTime_) * (Gait.StartFollowsAnimation ? Host.GetAttrAnimSpeed() : 1);

    bool IsInStraightStart => startTurn_ == 0 && StartPassed < Gait.StartTime;

    protected virtual bool IsInTurningStart(float left) => startTurn_ != 0 && StartPassed < startDuration_ - DeltaTime + left;

    protected static float DeltaTime => VeltEngine.Time.DeltaTime;

    void FollowTurn()
    {
        var target = Host.GetLocalAttrRotInputInfoTarget();
        if (Quaternion.Angle(lastTurnTarget_, target) >= LeastTurn && Host.GetLocalAttrRotInputInfoAngle() is var turn and not 0)
        {
            (turn_, turnTime_, isTurning_) = (turn, Now, true);
            isTurnContinuous_ = Host.GetLocalAttrRotInputInfoContinuous();
            isTurnFresh_ = !isTurnContinuous_ && Mathf.Approximately(lean_, 0);
        }
        lastTurnTarget_ = target;
        if (isTurning_ && MathF.Abs(AngleAbout(Host.GetAttrGoRotation(), target)) < Reached)
            (isTurning_, turnEndTime_) = (false, Now);
    }

    void RestTurn()
    {
        (lastTurnTarget_, turn_) = (Host.GetLocalAttrRotInputInfoTarget(), 0);
        (isTurning_, turnEndTime_) = (false, Now);
    }

    void BeginStart()
    {
        Level.CheckSpeedType(Host.GetAttr<float>(EAttrLocalType.EVirtualMoveStartVelocity));
        startTurn_ = MathF.Abs(turn_) < Global.TurnMoveStartAngle ? 0 : turn_;
        isStepSought_ = startTurn_ != 0;
        (startDuration_, startTurnDuration_) = (0, 0);
        if (startTurn_ != 0)
            calTurnMoveStartData();
    }

    protected virtual void calTurnMoveStartData() => (startDuration_, startTurnDuration_) =
        Level.IsWalk ? (Global.TurnWalkStartTime, Global.TurnWalkStartTurnTime) : (Global.TurnRunStartTime, Global.TurnRunStartTurnTime);

    float TurnVelocityOf(EMoveType moveType) =>
        Gait.TurnVelocity is { } own ? own
        : startTurn_ != 0 && StartPassed < startTurnDuration_ ? MathF.Abs(startTurn_) / startTurnDuration_
        : Host.EntType != EEntityType.EntChar ? TurnVelocity
        : moveType switch
        {
            EMoveType.MoveDashTurn => Global.DashTurnTurnVelocity,
            EMoveType.MoveSitRotate => Global.StaticInteractionSeatTurnVelocity,
            _ => TurnVelocity,
        };

    void Turn(EMoveType moveType, bool isPredicted)
    {
        var target = Host.GetLocalAttrVirtualRot();
        if (moveType is not (EMoveType.MoveRotate or EMoveType.MoveSitRotate))
            Context.SetAngleSpeedRotate(target, TurnVelocityOf(moveType), isPredicted);
        else if (!Orvex.Utility.ZMathExtension.QuaternionEqual(target, lastVirtualRotation_))
            TurnOnSpot(target, TurnVelocityOf(moveType), isPredicted);
    }

    void TurnOnSpot(in Quaternion target, float velocity, bool isPredicted)
    {
        onSpot_ = AngleAbout(Host.GetAttrGoRotation(), target);
        if (Mathf.Approximately(onSpot_, 0))
            return;
        isTurnDue_ = true;
        if (CurveOf(Host.GetAttr<ZList<string>>(EAttrModelType.EModelRotateCurve)) is { Length: > 0 } curve)
            Context.SetCurveRotate(curve, Now, 1, 1, isPredicted);
        else
            Context.SetAngleSpeedRotate(target, velocity, isPredicted);
    }

    /// <summary>Bodies may have curves for turns to the left by up to 45, up to 90 and more degrees, and three to the right.</summary>
    string? CurveOf(ZList<string>? curves)
    {
        if (curves is not { Count: 6 })
            return null;
        var size = MathF.Abs(onSpot_) switch { < Quarter / 2 => 0, < Quarter => 1, _ => 2 };
        var side = onSpot_ < 0 ? 0 : 3;
        return size == 0 && curves[side].Length == 0 ? curves[side + 1] : curves[side + size];
    }
}
