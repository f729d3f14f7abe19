/*
 * Works out the airborne movement of a frame, either as a parabola whose horizontal speed the
 * stick changes or as an authored curve played by time. DoJump hands the velocities stored on the
 * host to MoveContext, after Steer or Drift has written the horizontal one for the next frame by
 * way of SlowDown and Fly. The stick and slow-down fields carry state from frame to frame. A jump
 * that begins anew clears them through ResetSlowDown and ForgetStick. Update calls DoJump or
 * DoPathJump once the step's delay is over.
 */
using Halvor;
using Orvex.Util;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

partial class CtrlJumpBase
{
    const EMoveOption Flying = EMoveOption.ECheckHorHit | EMoveOption.ECheckVerHit;

    bool isStickHeld_;
    bool isStartJumpWithInput_;
    bool isMidwayReleasedJoystick_;
    /// <summary>
    /// Negative while the stick rests; otherwise the time from which the riding turn rate ramps up.
    /// </summary>
    double inputStartTime_;
    ESlowDownType slowDownType_;
    float slowDownSpeed_;
    Quaternion slowDownForwardRot_;

    /// <summary>The stick steers, but turning away from the jump's direction costs speed.</summary>
    void DoJump(ParkourJumpConfig config, int step, float deltaTime)
    {
        if (Host.IsFollowing())
        {
            var (position, rotation) = Host.QueueSlot();
            MoveContext.SetSimpleMove(position, Flying, true).SetSimpleRotate(rotation, true);
            return;
        }
        // What is settled now drives the next frame.
        var (vertical, horizontal) = (Host.GetLocalAttrJumpVerVelocity(), Host.GetLocalAttrJumpHorVector());
        var isHeld = !IsStickResting;
        var isChanged = isHeld ? Steer(config, deltaTime) : Drift(config, deltaTime);
        // Besides a turn, a change is a stick pressed or let go since the last frame, or a falling
        // body that slips on ground before a corner holds it.
        isChanged |= isHeld != isStickHeld_ || vertical < 0 && HasGround() && cornerPos_ == null && IsSlipping;
        // Stored after Steer has run, because Steer compares it to notice the first frame of a
        // press.
        isStickHeld_ = isHeld;
        MoveContext.SetParabolaMove(vertical, Host.MoveModuleComp!.Gravity, horizontal.Length, 0, horizontal, config.GetWindDrag(step), JumpStartHorVelocity,
            Flying, EParabolaSimulateType.ENormal, true).SetSimpleRotate(JumpForwardRot, true);
        if (isChanged)
            SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
    }

    /// <summary>
    /// The curve is borrowed for its length alone and given back at once. A jump begun at 10 s with
    /// a delay of 0.2 s and a curve of 1.5 s ends at 11.7 s; a missing curve counts as length 0 and
    /// ends the jump at once.
    /// </summary>
    void DoPathJump(ParkourJumpConfig config, int step)
    {
        var start = jumpStartTime_ + config.GetDelay(step);
        ZCurveMgr.Instance.TryGetCurvePos(config.PathCurveName, out var curve);
        var length = curve?.Length ?? 0;
        ZCurveMgr.Instance.ReturnCurvePos(ref curve);
        if (ZTimeUtils.FrameTime - start >= length)
            Host.SetIsJumpEnd(true);
        else
            MoveContext.SetCurveMove(config.PathCurveName, start, 1, 1, 0, false, Host.GetLocalAttrVirtualRot() * Vector3.Forward, true, true, false);
    }

    /// <returns>whether the turn left the front</returns>
    bool Steer(ParkourJumpConfig config, float deltaTime)
    {
        var rotation = Host.GetLocalAttrVirtualRot();
        var input = CtrlComp!.GetInputDir();
        var isRiding = Host.GetLocalAttrJumpType() == EJumpType.ERideJump;
        var turn = isRiding ? ZMathExtension.LookRotation(input, rotation) : rotation;
        if (inputStartTime_ < 0)
            inputStartTime_ = ZTimeUtils.FrameTime;
        // The turn rate grows from zero to its full value over the first second of holding: after
        // 0.25 s a mount turns at a quarter of RideJumpMaxAngleSpeed.
        if (isRiding)
            input = Quaternion.RotateTowards(rotation, turn,
                Global.RideJumpMaxAngleSpeed * Mathf.Clamp01((float)(ZTimeUtils.FrameTime - inputStartTime_)) * deltaTime) * Vector3.Forward;
        JumpForwardRot = ZMathExtension.LookRotation(input, rotation);
        // A fresh press takes the present facing as the new front and drops the speed loss
        // gathered so far.
        if (!isStickHeld_)
        {
            slowDownForwardRot_ = rotation;
            ResetSlowDown();
        }
        // Letting go once changes the formula for the rest of the jump. With a start speed of 3,
        // HV1 of 4 and HVt2 of 1 it gives 4 + 1 = 5.
        var speed = isMidwayReleasedJoystick_ ? MathF.Max(JumpStartHorVelocity, config.HV1) + config.HVt2 : JumpStartHorVelocity + config.HVt1;
        var isTurned = SlowDown(speed, turn, deltaTime);
        Fly(config, input, speed);
        return isTurned;
    }

    /// <returns>whether the turn left the front</returns>
    bool Drift(ParkourJumpConfig config, float deltaTime)
    {
        inputStartTime_ = -1;
        // A jump begun with the stick at rest keeps its horizontal vector as it is.
        if (!isStartJumpWithInput_)
            return false;
        isMidwayReleasedJoystick_ = true;
        if (Global.JumpResetStartVelocity)
        {
            ResetSlowDown();
            Host.SetLocalAttrJumpHorVector(Vector3.Zero);
            return false;
        }
        var rotation = Host.GetLocalAttrVirtualRot();
        var isTurned = SlowDown(JumpStartHorVelocity, rotation, deltaTime);
        Fly(config, rotation * Vector3.Forward, JumpStartHorVelocity);
        return isTurned;
    }

    /// <summary>
    /// The loss can neither add speed nor turn the flight round: at speed 5, a loss of 2 leaves 3,
    /// a loss of 8 leaves 0 and a loss of -1 leaves 5.
    /// </summary>
    void Fly(ParkourJumpConfig config, in Vector3 direction, float speed) =>
        Host.SetLocalAttrJumpHorVector(direction * (MathF.Max(MathF.Min(speed - slowDownSpeed_, speed), 0) * LowGravityShare(config)));

    /// <summary>Who falls slowly flies slowly.</summary>
    float LowGravityShare(ParkourJumpConfig config) => Host.MoveModuleComp!.Gravity is var gravity && gravity <= Global.Gravity ? 1
        : Mathf.Clamp01(MathF.Abs(gravity / Global.Gravity) + config.LowGravityHorSpeedRatio);

    /// <summary>
    /// A turn replaces the gathered loss, other frames add to it. At speed 6, acceleration 0.5 and
    /// frames of 0.02 s, a turn sets 3 + 0.06, and the next frame at the same acceleration makes it
    /// 3.12.
    /// </summary>
    bool SlowDown(float speed, in Quaternion turn, float deltaTime)
    {
        var isTurned = ZParkourDataUtil.UpdateSlowDownAcceleration(speed, ref slowDownType_, slowDownForwardRot_, turn, out var acceleration);
        var loss = speed * acceleration;
        slowDownSpeed_ = (isTurned ? loss : slowDownSpeed_) + loss * deltaTime;
        return isTurned;
    }

    void ResetSlowDown() => (slowDownType_, slowDownSpeed_) = (ESlowDownType.EFront, 0);

    void ForgetStick() => (isStickHeld_, inputStartTime_) = (false, -1);
}
