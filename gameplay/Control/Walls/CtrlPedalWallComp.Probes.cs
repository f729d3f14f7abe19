using Orvex.Util;
using Orvex.Utility;
using VeltEngine;
using ZPhysx;

namespace Orvex.ZGame;

// Feels the wall with rays: before, beside, above and behind its corners.
partial class CtrlPedalWallComp
{
    /// <summary>Of the turn to the wall, in a sixtieth of a second.</summary>
    const float TurnShare = 0.382f;

    /// <summary>Who runs straight up turns more gently.</summary>
    const float StraightTurnShare = TurnShare * TurnShare;

    /// <summary>A runner who goes sideways is aligned anew after so many degrees or metres.</summary>
    const float RealignAngle = 60, RealignDistance = 0.2f;

    Vector3 angleCheckOldPos_;

    /// <summary>Something juts out above the head: the runner keeps farther away.</summary>
    bool isRunningOverObstacle_;

    static int PedalWallLayerMask => ZPhysics.BlockLayerMask & ~ZLayerUtils.LAYER_MASK_AIRWALL & ~ZLayerUtils.LAYER_MASK_BLOCK;

    Vector3 Feet => Host.GetLocalAttrVirtualPos();

    Vector3 Chest => Feet + Vector3.Up * GlobalParkour.ParkourPedalWallRayHight;

    Vector3 Head => Chest + Vector3.Up * GlobalParkour.ParkourPedalWallRayOffsetVertical;

    bool IsSideways => currentDirType_ != EPedalWallDirectionType.Up;

    bool IsLeft => currentDirType_ is EPedalWallDirectionType.Left or EPedalWallDirectionType.LeftUp;

    bool IsLevel => currentDirType_ is EPedalWallDirectionType.Left or EPedalWallDirectionType.Right;

    /// <summary>Whether the player pushes against a wall that is steep enough, and higher than he is: a lower one would end at once, again and again.</summary>
    public bool checkWallEnable()
    {
        currentDirType_ = ZParkourDataMgr.Instance.GetDirectionType(Stick);
        var rotation = Host.GetLocalAttrVirtualRot();
        if (IsSideways || !Feel(Chest, rotation * Vector3.Forward, out var hit) || !Feel(Head, rotation * Vector3.Forward, out _))
            return false;
        var steepness = Vector3.Angle(hit.Normal, Vector3.Up);
        return Vector3.Angle(new(hit.Normal.X, 0, hit.Normal.Z), rotation * Vector3.Back) <= GlobalParkour.ParkourPedalWallEnterAngle
            && steepness >= GlobalParkour.ParkourPedalWallLimitAngle.X && steepness <= GlobalParkour.ParkourPedalWallLimitAngle.Y;
    }

    /// <param name="faceWallRot">turned towards the wall, a share in each frame</param>
    /// <returns>how much too far from the wall the runner is; negative if too near</returns>
    float checkPedalWallDirection(out Quaternion faceWallRot)
    {
        var rotation = Host.GetLocalAttrVirtualRot();
        var exit = EPedalWallExitType.None;
        var turn = IsSideways && TryTurnInward(rotation, out var inward) ? inward : TurnAlong(rotation, ref exit);
        faceWallRot = Quaternion.Slerp(rotation, rotation * Quaternion.AngleAxis(turn, Vector3.Up), FrameShare.Of(IsSideways ? TurnShare : StraightTurnShare, Time.DeltaTime));

        var forward = rotation * Vector3.Forward;
        var isWall = Feel(Chest, forward, out var wall);
        if (FindEnd(rotation, isWall) is var end and not EPedalWallExitType.None)
            exit = end;
        if (exit != EPedalWallExitType.None)
        {
            isForceSync_ = true;
            if (ZTimeUtils.FrameTime - startRunTime_ < GlobalParkour.ParkourPedalWallEndActionTimeLimit)
                exit = EPedalWallExitType.ShortTimeStop;
        }
        Host.SetAttr(EAttrLocalType.EParkourPedalWallExitType, (int)exit);
        return isWall ? wall.Distance - GlobalParkour.ParkourPedalWallAttachWallDistance
            - (isRunningOverObstacle_ ? GlobalParkour.ParkourPedalWallRaisedObstRayBackDis : 0) : 0;
    }

    /// <summary>Into a corner where another wall stands beside the runner.</summary>
    bool TryTurnInward(in Quaternion rotation, out float turn)
    {
        turn = 0;
        if (!Feel(Chest, rotation * (IsLeft ? Vector3.Left : Vector3.Right), out var side))
            return false;
        if (Feel(Chest, rotation * Vector3.Back, out var back) && !checkAngleEnable(calculateAngle(back.Distance, side.Distance)))
            return true;
        isForceSync_ = true;
        Feel(Chest, rotation * Vector3.Forward, out var front);
        turn = calculateAngle(front.Distance, side.Distance) * (IsLeft ? -1 : 1);
        return true;
    }

    /// <summary>Along the wall as it bends, and around its outer corners.</summary>
    float TurnAlong(in Quaternion rotation, ref EPedalWallExitType exit)
    {
        Vector3 right = rotation * Vector3.Right * GlobalParkour.ParkourPedalWallRayOffsetHorizontal, forward = rotation * Vector3.Forward;
        var isLeftHit = Feel(Chest - right, forward, out var leftHit);
        var isRightHit = Feel(Chest + right, forward, out var rightHit);
        if (isLeftHit && isRightHit)
        {
            isForceSync_ = true;
            var bend = Vector3.SignedAngle(right, rightHit.Point - leftHit.Point, Vector3.Up);
            if (!IsSideways)
                return bend;
            if (!IsStickHeld && MathF.Abs(bend) <= RealignAngle && (Feet - angleCheckOldPos_).Length <= RealignDistance)
                return 0;
            angleCheckOldPos_ = Feet;
            return bend;
        }
        if (!IsSideways)
            return 0;
        isForceSync_ = true;
        var open = isLeftHit ? right : -right;
        var corner = Chest + open + forward * GlobalParkour.ParkourPedalWallPlatformWidth;
        if (Feel(corner, -open.Normalized, out var behind))
        {
            var seen = (isLeftHit ? leftHit : rightHit).Distance;
            var angle = calculateAngle(GlobalParkour.ParkourPedalWallPlatformWidth - seen, 2 * GlobalParkour.ParkourPedalWallRayOffsetHorizontal - behind.Distance);
            if (checkAngleEnable(angle + 180))
                return isLeftHit ? angle - 90 : 90 - angle;
        }
        exit = IsLevel ? EPedalWallExitType.HorizontalStop : EPedalWallExitType.Stop;
        return 0;
    }

    /// <summary>Where the wall ends above the runner, and what is there.</summary>
    EPedalWallExitType FindEnd(in Quaternion rotation, bool isWall)
    {
        var forward = rotation * Vector3.Forward;
        var isAbove = FeelUp(Feet);
        if (isWall && (isAbove || Feel(Head, forward, out _)))
        {
            isRunningOverObstacle_ = isAbove && !FeelUp(Feet - forward * GlobalParkour.ParkourPedalWallRaisedObstRayBackDis);
            return isAbove && !isRunningOverObstacle_ && !FeelUp(Feet - forward * GlobalParkour.ParkourPedalWallRaisedBigObstRayBackDis)
                ? EPedalWallExitType.JumpOver : EPedalWallExitType.None;
        }
        if (IsLevel || isAbove && FeelUp(Feet - forward * GlobalParkour.ParkourPedalWallRaisedObstRayBackDis))
            return EPedalWallExitType.None;
        return Feel(Head + forward * GlobalParkour.ParkourPedalWallPlatformWidth, Vector3.Down, out _) ? EPedalWallExitType.End : EPedalWallExitType.Stop;
    }

    static bool checkAngleEnable(float angle) =>
        angle >= GlobalParkour.ParkourPedalWallStrideAcrossAngle.X && angle <= GlobalParkour.ParkourPedalWallStrideAcrossAngle.Y;

    static float calculateAngle(float sideX, float sideY) => MathF.Atan2(sideX, sideY) * Mathf.Rad2Deg;

    static bool Feel(in Vector3 from, in Vector3 direction, out RaycastHit hit) =>
        ZPhysics.CheckCollideRayCast(from, direction, PedalWallLayerMask, GlobalParkour.ParkourPedalWallRayDistance, out hit);

    static bool FeelUp(in Vector3 from) =>
        ZPhysics.CheckCollideRayCast(from, Vector3.Up, PedalWallLayerMask, GlobalParkour.ParkourPedalWallUpRayLength, out _);
}
