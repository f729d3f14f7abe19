/*
 * Leads its host from point to point while EIsWayPointMove is set. OnApplyWayPoint aims at the
 * first point; from then on Update turns the body to the target and Walk either steps closer,
 * waits there, or picks the next point. The index lives in the host's attributes, while target,
 * waiting time and direction of travel are kept here, so TurnTo and Index have to change together.
 */
using DAraz.Interface;
using DAraz.Pool.Collections;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Walks an actor along an authored path. A player who pushes the stick goes his own way meanwhile.</summary>
public sealed class CtrlWayPointComp : ZCtrlComponent, IUpdate
{
    const float Arrived = 0.1f;

    /// <summary>How fast the speed changes, per second.</summary>
    const float Easing = 10;

    Vector3 targetPos_;
    float waitStopTime_;
    bool reverseSample_;

    ZList<ZPathWayPoint>? Points => Host.GetAttr<ZList<ZPathWayPoint>>(EAttrLocalType.EWayPointList);

    int Index
    {
        get => Host.GetAttr<int>(EAttrLocalType.EWayPointIndex);
        set => Host.SetAttr(EAttrLocalType.EWayPointIndex, value);
    }

    public void OnApplyWayPoint()
    {
        if (Points is { Count: > 0 } points)
            TurnTo(points[0]);
    }

    public void OnDiscardWayPoint()
    {
        waitStopTime_ = 0;
        Host.SetAttr(EAttrLocalType.EAttrWalkVelocityFix, 0f);
    }

    public void Update(float deltaTime)
    {
        if (Host.GetAttr<bool>(EAttrModelType.EInCutScene) || !Host.GetAttr<bool>(EAttrLocalType.EIsWayPointMove))
            return;
        if (Points is not { Count: > 0 } points)
        {
            MoveContext.Reset();
            return;
        }
        // Only the level part counts, so a target higher or lower doesn't tilt the body.
        var way = targetPos_ - Host.GetAttrGoPosition();
        way.Y = 0;
        var rotation = ZMathExtension.LookRotation(way, Host.GetLocalAttrVirtualRot());
        MoveContext.SetSimpleRotate(rotation, true);
        if (!Host.IsPlayer || PlayerInputController.Instance.InputDir == Vector2.Zero)
            Walk(points, rotation, deltaTime);
    }

    void Walk(ZList<ZPathWayPoint> points, in Quaternion rotation, float deltaTime)
    {
        var position = Host.GetAttrGoPosition();
        var step = Vector3.Zero;
        var speed = 0f;
        Host.SetLocalAttrVirtualMoveType(EMoveType.MoveWalk);
        // Each axis is tested by itself and height is ignored: 0.09 off in both X and Z still
        // counts as arrived.
        if (MathF.Abs(position.X - targetPos_.X) < Arrived && MathF.Abs(position.Z - targetPos_.Z) < Arrived)
        {
            // Speed stays 0 while waiting and in the frame that picks the next point, so each leg
            // after a stop speeds up from rest.
            if (waitStopTime_ > 0)
            {
                waitStopTime_ -= deltaTime;
                Host.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
            }
            else if (getNextPointIndex(points.Count, Index) is var next and >= 0)
            {
                TurnTo(points[next]);
                Index = next;
            }
            else
            {
                // The path is over; returning here keeps the move below from being set after the
                // reset.
                ZEntityHelper.DiscardWayPoint(Host);
                Host.SetAttrVirtualMoveVelocity(0);
                MoveContext.Reset();
                return;
            }
        }
        else
        {
            // The unsigned comparison also catches a negative index, which then gives 0 like one
            // past the end.
            Host.SetAttr(EAttrLocalType.EAttrWalkVelocityFix, (uint)Index < (uint)points.Count ? points[Index].MoveSpeed : 0);
            speed = Mathf.Lerp(Host.GetAttrVirtualMoveVelocity(), ZMoveDataMgr.GetWalkSpeed(Host), deltaTime * Easing);
            // Forward plus down is about 1.41 long for a level heading, so speed 2 over 0.05 s
            // allows a step of about 0.14. MoveTowards stops at the target and can't overshoot.
            step = Vector3.MoveTowards(position, targetPos_, (rotation * Vector3.Forward + Vector3.Down).Length * speed * deltaTime) - position;
        }
        Host.SetAttrVirtualMoveVelocity(speed);
        // The player gets a speed and a direction, others the very position to take.
        if (Host.IsPlayer)
            MoveContext.SetSpeedMove(speed, step, EMoveOption.EStickGround, false);
        else
            MoveContext.SetSimpleMove(position + step, 0, false);
    }

    void TurnTo(ZPathWayPoint wayPoint)
    {
        // Points are authored relative to the path's origin. The stop time belongs to the point
        // walked to and runs only after arrival.
        targetPos_ = wayPoint.Position + Host.GetAttr<Vector3>(EAttrLocalType.EWayPointOriginalPos);
        waitStopTime_ = wayPoint.StopTime;
    }

    /// <returns>-1 after the last point of a path that ends</returns>
    int getNextPointIndex(int count, int curIndex)
    {
        var isLast = curIndex >= count - 1;
        switch ((EWayPointSample)Host.GetAttr<int>(EAttrLocalType.EWayPointSample))
        {
            case EWayPointSample.ABC:
                return isLast ? -1 : curIndex + 1;
            case EWayPointSample.ABCABC:
                return isLast ? 0 : curIndex + 1;
            // A single point is always the last, and turning back from it would give -1 and end
            // the path.
            case EWayPointSample.ABCBA when count == 1:
                return 0;
            case EWayPointSample.ABCBA:
                // Three points give 0, 1, 2, 1, 0, 1: the last point sets the flag, the first one
                // clears it, and those between keep it.
                reverseSample_ = isLast || reverseSample_ && curIndex > 0;
                return reverseSample_ ? curIndex - 1 : curIndex + 1;
            default:
                return -1;
        }
    }
}
