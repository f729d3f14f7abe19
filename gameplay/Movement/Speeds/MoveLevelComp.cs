using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Tells whether an entity walks, runs or dashes, from what it was told to do and how fast it really is, and how it ended its
/// last move.
/// </summary>
public abstract class MoveLevelComp : ZComponent
{
    /// <summary>Who stops so soon after changing between walk and run ends the move that was before.</summary>
    const double useLastSpeedTypeTimeFactor = 0.1;

    /// <summary>Who starts so soon after a stop just goes on.</summary>
    const float ignoreMoveStartTimeFactor = 0.16f;

    const float leastSpeedDifference = 0.01f;

    float lastCheckMoveSpeed_;
    bool lastCheckIsInBattleShow_;
    double lastMoveEndTime_ = double.NegativeInfinity;
    double lastWalkRunSwitchTime_ = double.NegativeInfinity;
    EMoveSpeedType lastWalkRunSwitchSpeedType_;

    public EMoveSpeedType SpeedType { get; private set; }

    public EMoveSpeedType MoveEndSpeedType { get; private set; }

    public bool IsWalk => SpeedType == EMoveSpeedType.Walk;

    public override void OnDestroy()
    {
        lastMoveEndTime_ = lastWalkRunSwitchTime_ = double.NegativeInfinity;
        (SpeedType, MoveEndSpeedType) = (EMoveSpeedType.None, EMoveSpeedType.None);
    }

    public void SetMoveEndTime() => lastMoveEndTime_ = ZTimeUtils.FrameTime;

    public float TimeSinceLastMoveEnd() => (float)(ZTimeUtils.FrameTime - lastMoveEndTime_);

    public bool IgnoreMoveStart() => TimeSinceLastMoveEnd() < ignoreMoveStartTimeFactor;

    public void CheckSpeedType2MoveEnd() => MoveEndSpeedType =
        lastWalkRunSwitchSpeedType_ != EMoveSpeedType.None && ZTimeUtils.FrameTime - lastWalkRunSwitchTime_ < useLastSpeedTypeTimeFactor
            ? lastWalkRunSwitchSpeedType_ : SpeedType;

    /// <summary>Takes the level that a new move type stands for.</summary>
    public void InitSpeedType(EMoveType moveType, EMoveType lastMoveType)
    {
        if (moveType == lastMoveType)
            return;
        if ((moveType, lastMoveType) is (EMoveType.MoveRun, EMoveType.MoveWalk) or (EMoveType.MoveWalk, EMoveType.MoveRun))
            (lastWalkRunSwitchTime_, lastWalkRunSwitchSpeedType_) = (ZTimeUtils.FrameTime, SpeedType);
        var level = moveType switch
        {
            EMoveType.MoveWalk or EMoveType.MovePatrol => EMoveSpeedType.Walk,
            EMoveType.MoveRun or EMoveType.MovePatrolRun => EMoveSpeedType.Run,
            EMoveType.MoveDash => EMoveSpeedType.Dash,
            _ => EMoveSpeedType.None,
        };
        if (level != EMoveSpeedType.None)
            SetSpeedType(level, true);
    }

    /// <summary>Walkers who are fast enough run; nobody dashes by speed alone. Who is too slow falls back, in battle only to a run.</summary>
    public void CheckSpeedType(float moveSpeed)
    {
        var isInBattleShow = Host.GetLocalAttrInBattleShow();
        if (SpeedType is not (EMoveSpeedType.Walk or EMoveSpeedType.Run or EMoveSpeedType.Dash)
            || moveSpeed == lastCheckMoveSpeed_ && isInBattleShow == lastCheckIsInBattleShow_)
            return;
        (lastCheckMoveSpeed_, lastCheckIsInBattleShow_) = (moveSpeed, isInBattleShow);
        // Speeds that differ by less are not told apart.
        var (level, most) = (SpeedType, moveSpeed + leastSpeedDifference);
        if (most > BaseSpeed(level))
        {
            if (level == EMoveSpeedType.Walk && most >= BaseSpeed(EMoveSpeedType.Run))
                level = EMoveSpeedType.Run;
        }
        else if (most < BaseSpeed(level))
            for (var floor = isInBattleShow ? EMoveSpeedType.Run : EMoveSpeedType.Walk; level > floor && BaseSpeed(level - 1) + leastSpeedDifference >= moveSpeed;)
                level--;
        SetSpeedType(level, false);
    }

    /// <param name="init">the next measured speed counts, whatever it is</param>
    public virtual void SetSpeedType(EMoveSpeedType speedType, bool init)
    {
        if (init)
            lastCheckMoveSpeed_ = 0;
        SpeedType = speedType;
    }

    float BaseSpeed(EMoveSpeedType level) => ZMoveDataMgr.GetBaseSpeed(Host, level);
}
