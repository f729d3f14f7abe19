using DAraz.Pool.Collections;
using Halvor.Table;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Turns what is drawn, on the spot, in a start and on the way.
public sealed partial class ZStateMoveComp
{
    const float Quarter = 90;

    /// <summary>Degrees of the last turn of the stick.</summary>
    float turn_;

    /// <summary>Degrees of the last turn on the spot.</summary>
    float onSpot_;

    bool isTurnDue_;
    double moveStartTime_ = double.NegativeInfinity;

    /// <summary>0 for a straight start, -1 and 1 for one that turns left or right.</summary>
    int startSide_;

    float startDuration_;
    float startTurnDuration_;
    Quaternion lastVirtualRotation_ = Quaternion.Identity;

    float StartPassed => (float)(Now - moveStartTime_) * Host.GetAttrAnimSpeed();

    bool IsInStraightStart => startSide_ == 0 && StartPassed < Global.MoveStartTime;

    bool IsInTurningStart(float left) => startSide_ != 0 && StartPassed < startDuration_ - DeltaTime + left;

    static float DeltaTime => VeltEngine.Time.DeltaTime;

    void BeginStart()
    {
        Level.CheckSpeedType(Host.GetAttr<float>(EAttrLocalType.EVirtualMoveStartVelocity));
        startSide_ = MathF.Abs(turn_) < Global.TurnMoveStartAngle ? 0 : MathF.Sign(turn_);
        isStepSought_ = startSide_ != 0;
        (startDuration_, startTurnDuration_) = startSide_ == 0 ? (0, 0)
            : Level.IsWalk ? (Global.TurnWalkStartTime, Global.TurnWalkStartTurnTime)
            : (Global.TurnRunStartTime, Global.TurnRunStartTurnTime);
    }

    float TurnVelocityOf(EMoveType moveType) =>
        startSide_ != 0 && StartPassed < startTurnDuration_ ? MathF.Abs(turn_) / startTurnDuration_
        : moveType == EMoveType.MoveDashTurn && Host.EntType == EEntityType.EntChar ? Global.DashTurnTurnVelocity
        : TurnVelocity;

    void Turn(EMoveType moveType, bool isPredicted)
    {
        var target = Host.GetLocalAttrVirtualRot();
        if (moveType != EMoveType.MoveRotate)
            Context.SetAngleSpeedRotate(target, TurnVelocityOf(moveType), isPredicted);
        else if (!Orvex.Utility.ZMathExtension.QuaternionEqual(target, lastVirtualRotation_))
            TurnOnSpot(target, isPredicted);
    }

    void TurnOnSpot(in Quaternion target, bool isPredicted)
    {
        onSpot_ = AngleAbout(Host.GetAttrGoRotation(), target);
        if (Mathf.Approximately(onSpot_, 0))
            return;
        isTurnDue_ = true;
        if (CurveOf(Host.GetAttr<ZList<string>>(EAttrModelType.EModelRotateCurve)) is { Length: > 0 } curve)
            Context.SetCurveRotate(curve, Now, 1, 1, isPredicted);
        else
            Context.SetAngleSpeedRotate(target, TurnVelocity, isPredicted);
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
