/*
 * Chooses what the player does once the stick is let go, from the last move. Stop picks a
 * candidate, from RunOut after a landing or from StopFrom otherwise, and GoOnStopping keeps it
 * while its time lasts or leads it on to the next phase and finally to idle. Last steps and
 * run-outs are slides along a curve from SlideAlong, which go on until MoveContext is reset. Each
 * phase keeps its own time field, so Stop has to be called repeatedly with the move type it last
 * returned.
 */
using Zproto;

namespace Orvex.ZGame;

// Who lets go of the stick takes a last step, then stands. Some bodies run out after a jump instead.
partial class CtrlMoveComp
{
    /// <summary>Whoever moved for a shorter time just stops,</summary>
    const double ignoreMoveEndTimeFactor = 0.12;

    /// <summary>unless the last stop was so short a time ago.</summary>
    const float moveEndNotToIdleTimeFactor = 0.3f;

    /// <summary>Farther out of a dash.</summary>
    const float LandingOfDash = 1.5f;

    double dashEndStartTime_;
    /// <summary>
    /// Null after Land means that the run-out is still to begin; RunOut sets it once.
    /// </summary>
    double? landingEndTime_;
    float landingRatio_;
    double moveEndFinishTime_;
    double moveEndToIdleTime_;

    EMoveType Stop(EMoveType last)
    {
        Host.SetLocalAttrRotInputInfoTarget(Host.GetLocalAttrVirtualRot());
        Host.SetLocalAttrRotInputInfoAngle(0);
        StopDashing();
        // Acting overrides everything and leads to idle. A phase that has just begun also passes
        // through GoOnStopping, so its time field must be set by then.
        var moveType = GoOnStopping(IsActing ? EMoveType.MoveIdle : last == EMoveType.MoveJumpEndToIdle ? RunOut() : Gait.HasLastSteps ? StopFrom(last) : EMoveType.MoveIdle);
        Host.SetAttr(EAttrLocalType.EVirtualMoveDir, Vector3.Zero);
        EndParkourRun();
        // Letting go of the stick is what allows a new parkour run after the stamina ran out.
        isParkourInterrupted_ = false;
        return moveType;
    }

    EMoveType StopFrom(EMoveType last)
    {
        switch (last)
        {
            case EMoveType.MoveParkourRun:
                // A run that lasted no longer than the limit ends without the slide of a dash.
                return Now - parkourRunStartTime_ > GlobalParkour.ParkourRunOriginTimeLimit ? EndDash() : EMoveType.MoveIdle;
            case EMoveType.MoveDashTurn or EMoveType.MoveDash:
                if (last == EMoveType.MoveDashTurn && Level.SpeedType == EMoveSpeedType.Dash)
                    Level.SetSpeedType(EMoveSpeedType.Run, false);
                return toMoveEnd();
            case EMoveType.MoveWalk or EMoveType.MoveRun when !Host.GetLocalAttrInBattleShow():
                // After 0.1 of moving the player just stops if the last stop was 1 ago, but takes
                // a last step if it was 0.2 ago.
                var isLong = Now - moveStartTime_ > ignoreMoveEndTimeFactor || Level.TimeSinceLastMoveEnd() < moveEndNotToIdleTimeFactor;
                var moveType = isLong ? toMoveEnd() : EMoveType.MoveIdle;
                // Comes after the test above, which needs the time of the previous stop.
                Level.SetMoveEndTime();
                return moveType;
            case EMoveType.MoveDashEnd:
                return last;
            // In battle these do not match and fall to the default, which cuts the last step
            // short; the end of a dash above goes on even there.
            case EMoveType.MoveWalkEnd or EMoveType.MoveRunEnd or EMoveType.MoveWalkEndToIdle or EMoveType.MoveRunEndToIdle when !Host.GetLocalAttrInBattleShow():
                return last;
            default:
                return IsAiming ? EMoveType.MoveEightDir : EMoveType.MoveIdle;
        }
    }

    EMoveType GoOnStopping(EMoveType moveType)
    {
        switch (moveType)
        {
            // The cases with a time come first and return without a reset, so the slide continues.
            // Once the time is up, a walk or run end matches the next case and goes on to its idle
            // phase, while the others reach the default and stand.
            case EMoveType.MoveDashEnd when Now - dashEndStartTime_ < Global.DashEndTime:
            case EMoveType.MoveWalkEnd or EMoveType.MoveRunEnd when Now < moveEndFinishTime_:
            case EMoveType.MoveWalkEndToIdle or EMoveType.MoveRunEndToIdle when Now < moveEndToIdleTime_:
            case EMoveType.MoveJumpEndToIdle when Now < landingEndTime_:
                return moveType;
            case EMoveType.MoveWalkEnd or EMoveType.MoveRunEnd:
                moveEndToIdleTime_ = Now + Global.MoveEndToIdleTime;
                MoveContext.Reset();
                return Level.MoveEndSpeedType == EMoveSpeedType.Walk ? EMoveType.MoveWalkEndToIdle : EMoveType.MoveRunEndToIdle;
            // Standing while aiming still follows the aim, so the turn is set again after the
            // reset.
            case EMoveType.MoveEightDir:
                MoveContext.Reset();
                FaceAim();
                return moveType;
            default:
                MoveContext.Reset();
                return EMoveType.MoveIdle;
        }
    }

    /// <summary>The move of who has just landed and does not go on.</summary>
    EMoveType Land(EMoveType last)
    {
        var gait = Gait;
        // Only prepares the run-out: the null end time makes the next RunOut start the curve, 1.5
        // times as far out of a dash.
        if (gait.LandingCurve != null)
        {
            (landingEndTime_, landingRatio_) = (null, last == EMoveType.MoveDash ? LandingOfDash : 1);
            return EMoveType.MoveJumpEndToIdle;
        }
        if (!gait.HasLastSteps)
            return last;
        // Passed to Stop as the last move, the walk makes StopFrom treat the landing like the end
        // of a walk.
        Level.SetSpeedType(EMoveSpeedType.Walk, false);
        return EMoveType.MoveWalk;
    }

    EMoveType RunOut()
    {
        // The curve starts only while no end time is set, so repeated calls do not restart it.
        // Without a curve the time stays null, the comparison in GoOnStopping is false, and the
        // player stands.
        if (landingEndTime_ == null && Gait is { LandingCurve: { } curve, LandingTime: var time })
        {
            landingEndTime_ = Now + time;
            SlideAlong(curve, landingRatio_);
        }
        return EMoveType.MoveJumpEndToIdle;
    }

    /// <summary>Begins the last step that fits the speed.</summary>
    EMoveType toMoveEnd()
    {
        // Comes before the switch, which reads the speed type of the stop. That type sets duration
        // and move, while the curve depends on Level.IsWalk.
        Level.CheckSpeedType2MoveEnd();
        switch (Level.MoveEndSpeedType)
        {
            case EMoveSpeedType.Dash:
                return EndDash();
            case EMoveSpeedType.Walk:
                moveEndFinishTime_ = Now + Global.WalkEndTime;
                SlideAlong(Level.IsWalk ? ZGameConfig.WalkEndCurveName : ZGameConfig.RunEndCurveName, 1);
                return EMoveType.MoveWalkEnd;
            case EMoveSpeedType.Run:
                moveEndFinishTime_ = Now + Global.RunEndTime;
                SlideAlong(Level.IsWalk ? ZGameConfig.WalkEndCurveName : ZGameConfig.RunEndCurveName, 1);
                return EMoveType.MoveRunEnd;
            default:
                return EMoveType.MoveIdle;
        }
    }

    EMoveType EndDash()
    {
        // Holds the start, not the finish as for walk and run; GoOnStopping adds the duration by
        // comparing with DashEndTime.
        dashEndStartTime_ = Now;
        SlideAlong(ZGameConfig.DashEndCurveName, Host.GetLocalAttrInBattleShow() ? -1 : 1);
        return EMoveType.MoveDashEnd;
    }

    void SlideAlong(string curve, float ratio) => MoveContext.SetCurveMove(curve, Now, 1, ratio, OptionOf(false), false,
        Host.GetLocalAttrVirtualRot() * Vector3.Forward, true, true, false);
}
