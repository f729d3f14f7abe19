/*
 * Keeps the dash and the parkour run that may grow out of it. Dash yields move type and speed
 * while the host's dash flag is set, inserts turns, and through checkParkourRunEnter sets the
 * running attribute; from then on RunParkour supplies the speed and Dash ends itself. Both return
 * false and leave move type and speed untouched when they do not apply. Running out of the ability
 * blocks a new run until Stop in the stopping part clears the mark.
 */
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// A dash goes on until the stick is let go. Who has learned it turns it into a run that grows ever faster.
partial class CtrlMoveComp
{
    double dashTurnStartTime_;
    /// <summary>
    /// Start of the whole run, which StopFrom compares with a time limit; parkourRunTimer_ starts
    /// anew at each higher step.
    /// </summary>
    double parkourRunStartTime_;
    double parkourRunTimer_;

    /// <summary>The stamina ran out; until the stick is let go there is no other run.</summary>
    bool isParkourInterrupted_;

    PlayerCtrlComp? Player => CtrlComp as PlayerCtrlComp;

    public void HoldDashing()
    {
        if (!IsInputResting)
            Host.SetLocalAttrDash(true, Now);
    }

    /// <summary>In battle only those dash on who hold the key.</summary>
    public void UnholdDashing()
    {
        // A release sooner than DashHoldTime after the dash began ends it; outside battle a
        // release changes nothing.
        if (Host.GetLocalAttrInBattleShow() && Now - Host.GetLocalAttrDashHoldTime() < Global.DashHoldTime)
            StopDashing();
    }

    public void StopDashing() => Host.SetLocalAttrDash(false, 0);

    /// <param name="input">where the stick points</param>
    /// <returns>false if the player doesn't dash</returns>
    bool Dash(EMoveType last, in Quaternion rotation, in Vector3 input, ref EMoveType moveType, ref float speed)
    {
        if (!Host.GetLocalAttrDashIsDashing())
            return false;
        var gait = Gait;
        // Acting ends the dash for any gait. The other reasons count only for a gait that runs
        // parkour, and without a Player the ability test is null, not false, so it ends nothing.
        if (IsActing || gait.RunsParkour
            && (Host.GetAttr<bool>(EAttrLocalType.EParkourRunning) || Player?.EnergyMgr.CheckAbilityEnable(EMotionAbility.EMoveDash) == false))
        {
            StopDashing();
            return false;
        }
        speed = ZMoveDataMgr.GetDashSpeed(Host);
        var turning = Now - dashTurnStartTime_;
        // Only a plain dash can begin a turn, so a turn under way is not restarted, and the
        // interval counts from the start of the last one.
        var isTurn = gait.HasDashTurn && last == EMoveType.MoveDash && turning > Global.DashTurnInterval
            && Quaternion.Angle(rotation, ZMathExtension.LookRotation(input, rotation)) > Global.DashTurnAngle;
        if (isTurn)
            (dashTurnStartTime_, turning) = (Now, 0);
        moveType = (isTurn || last == EMoveType.MoveDashTurn) && turning < Global.DashTurnTime ? EMoveType.MoveDashTurn : EMoveType.MoveDash;
        // The speed falls evenly from full to 0: halfway through DashTurnSlowdownTime it is half,
        // and after that time it stays 0 as long as the turn lasts.
        if (moveType == EMoveType.MoveDashTurn)
            speed *= 1 - Mathf.Clamp01((float)turning / Global.DashTurnSlowdownTime);
        if (gait.RunsParkour)
            checkParkourRunEnter();
        return true;
    }

    void checkParkourRunEnter()
    {
        if (isParkourInterrupted_ || Player is not { LockComp.IsParkourRunUnlocked: true } player || Host.GetIsInCombat()
            || !player.EnergyMgr.CheckAbilityStartable(EMotionAbility.EParkourRun, EJumpType.EDefault, 0))
            return;
        parkourRunStartTime_ = parkourRunTimer_ = Now;
        Host.SetAttr(EAttrLocalType.EParkourRunning, true);
    }

    /// <returns>false if the player doesn't run so</returns>
    bool RunParkour(float deltaTime, ref EMoveType moveType, ref float speed)
    {
        if (!Gait.RunsParkour || !Host.GetAttr<bool>(EAttrLocalType.EParkourRunning))
            return false;
        if (Player is not { LockComp.IsParkourRunUnlocked: true } player || !player.EnergyMgr.CheckAbilityEnable(EMotionAbility.EParkourRun))
        {
            // Set before the end of the run, it keeps checkParkourRunEnter from starting another
            // one while the stick is still held.
            isParkourInterrupted_ = true;
            EndParkourRun();
            return false;
        }
        var velocity = Host.GetAttrVirtualMoveVelocity();
        // The step is derived from the current velocity and rises by at most one in a call; the
        // timer then restarts, so the next rise is timed from here.
        var step = ZParkourDataMgr.Instance.GetParkourRunStep(velocity);
        if (ZParkourDataMgr.Instance.UpgradeRunStep(step, parkourRunTimer_))
        {
            parkourRunTimer_ = Now;
            step++;
        }
        Host.SetAttr(EAttrLocalType.EParkourRunStep, step);
        speed = ZParkourDataMgr.Instance.GetRunSpeed(step, velocity, deltaTime);
        moveType = EMoveType.MoveParkourRun;
        return true;
    }

    void EndParkourRun()
    {
        Host.SetAttr(EAttrLocalType.EParkourRunning, false);
        Host.SetAttr(EAttrLocalType.EParkourRunStep, 0);
    }
}
