using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

using CurveType = ZCurveVehicle.CurveType;

/// <summary>Moves the player in the saddle of his own mount, which turns and gathers speed in its own way.</summary>
public class CtrlRideRiderMoveComp : CtrlMoveComp
{
    /// <summary>The whole turn that the curves tell, in degrees.</summary>
    const float WholeTurn = 184;

    /// <summary>Degrees a second: to keep a course, and to come round when the curve has ended.</summary>
    const float Steady = 600, Late = 30;

    readonly RideHandling handling_ = new();

    /// <summary>Of the speed, after a start that turned.</summary>
    float velocityPercent_ = 1;
    float velocityPercentTime_;

    protected override Gait Gait
    {
        get
        {
            handling_.Use(RideId);
            return handling_.Gait;
        }
    }

    protected virtual int RideId => Host.GetRideId();

    public override void UnInit(EActorState toState)
    {
        base.UnInit(toState);
        handling_.Release();
        velocityPercent_ = 1;
    }

    protected override bool CanMove()
    {
        if (Host.GetRideStage() == ERideStage.ERiding)
            return true;
        MoveContext.Reset();
        return false;
    }

    /// <summary>Followers ride where their queue has a place for them; who leads a circle goes round by himself.</summary>
    protected override bool IsLed(out EMoveType moveType, out float speed)
    {
        if (Host.IsFollowing() && ZMagneticQueueMgr.Instance.TryGetQueueInfo(Host.GetAttrRideMagneticQueueId(), out var queue) && queue.MemberList.Contains(Host.Uuid))
        {
            var (position, rotation) = Host.QueueSlot();
            (moveType, speed) = (ZMathExtension.V3Equal(Host.GetLocalAttrVirtualPos(), position, true) ? EMoveType.MoveIdle : EMoveType.MoveRun, ZMoveDataMgr.GetRunSpeed(Host));
            MoveContext.SetSimpleMove(position, EMoveOption.EStickGround, true).SetSimpleRotate(rotation, true);
            return true;
        }
        if (!Host.LeadsQueue() || !ZMagneticQueueMgr.Instance.IsQueueCircle(Host.Uuid))
            return base.IsLed(out moveType, out speed);
        (moveType, speed) = (EMoveType.MoveWalk, Global.MagneticQueueCircleMoveSpeed);
        MoveContext.SetQueueMove(Host.Uuid, speed, true).ResetRotate();
        return true;
    }

    protected override void ScaleSpeed(ref float speed, float deltaTime)
    {
        base.ScaleSpeed(ref speed, deltaTime);
        if (isInMoveStart() || !Gait.TurnsByAngle || !handling_.HasCurves)
            velocityPercent_ = 1;
        if (velocityPercent_ >= 1)
            return;
        velocityPercent_ = Mathf.Clamp01(handling_.At(CurveType.Velocity, velocityPercentTime_));
        velocityPercentTime_ += deltaTime;
        speed *= velocityPercent_;
    }

    protected override float TurnStep(float deltaTime)
    {
        if (!turn_.IsTurning)
            return Steady * deltaTime;
        if (!handling_.HasCurves)
            return base.TurnStep(deltaTime);
        var (type, time) = (turn_.IsContinuous ? CurveType.RotateContinuous : CurveType.Rotate, Now - turn_.StartTime);
        return handling_.LengthOf(type) > time && WholeTurn * handling_.Growth(type, time, deltaTime) is >= 0 and var step ? step : Late * deltaTime;
    }

    protected override void calTurnMoveStartData()
    {
        velocityPercent_ = velocityPercentTime_ = 0;
        turnMoveStartInterval_ = turnMoveStartTurnInterval_ = turnMoveStartAngleSpeed_ = 0;
    }

    /// <summary>Until the mount faces where it goes.</summary>
    protected override bool isInTurnMoveStart() => isTurnMoveStart_ && turn_.IsTurning;
}
