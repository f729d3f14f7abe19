/*
 * Turns the motion and turn events of the running stage into orders to Context. BeginStage picks
 * the first motion and prepares the turns; afterwards MoveBody and TurnBody run on each update
 * until the next stage, and EndStage clears up. A motion is prepared once, in BeginMotion, when
 * FindMotion yields another one than before, and Go then carries it out. For a body under the
 * player's control the motion is only kept track of, and Context gets the entity's own position
 * and facing. Stage times are divided by rate_ to get seconds.
 */
using DAraz;
using Orvex.Util;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Moves and turns what is drawn. Others' bodies go their ways by themselves, so that they are smooth between two messages.
partial class ZStateSkillComp
{
    /// <summary>For each turn of the stage.</summary>
    readonly List<RotateInfo> rotInfoList_ = [];
    StageEventDataMotion? motion_;
    ZCurvePos? curve_;
    float ratio_;
    Vector3 speed_;

    /// <summary>Seconds of the stage.</summary>
    float motionEnd_;

    /// <summary>Looks where the motion goes.</summary>
    Quaternion motionRot_;
    /// <summary>
    /// Fixed when the motion begins, whereas Go may renew motionRot_; the curve's direction is
    /// worked out from this one.
    /// </summary>
    Quaternion motionStartRot_;
    EMoveOption moveOption_;
    bool isStopStageMotion_;

    bool BeginStage()
    {
        (motion_, isStopStageMotion_) = (null, false);
        // motion_ has just been emptied, so even the same motion as in the last stage is prepared
        // again.
        return ChangeMotion(0) && BeginTurns();
    }

    void EndStage()
    {
        (motion_, moveOption_) = (null, 0);
        rotInfoList_.Clear();
        ReturnCurve();
    }

    void MoveBody(float deltaTime)
    {
        if (isStopStageMotion_)
            return;
        // Once seen, a stop holds until BeginStage, even if the flag goes away. The body is put in
        // place one last time, while TurnBody goes on.
        if (Host.GetSkillValue().IsStopMotion)
        {
            isStopStageMotion_ = true;
            CorrectPosition(true);
            return;
        }
        if (!ChangeMotion(deltaTime))
        {
            hasError_ = true;
            return;
        }
        if (motion_ is not { } motion)
            Stand();
        else if (IsPlayerControl)
            Context.SetSimpleMove(Host.GetLocalAttrVirtualPos(), 0, false);
        else
            Go(motion, deltaTime);
    }

    /// <returns>false if a curve is missing</returns>
    bool ChangeMotion(float deltaTime)
    {
        var active = FindMotion(deltaTime);
        if (active == motion_)
            return true;
        motion_ = active;
        return active == null || IsPlayerControl || BeginMotion(active);
    }

    StageEventDataMotion? FindMotion(float deltaTime)
    {
        var hasPlace = !ZMathExtension.V3IsDefault(Host.GetSkillValue().FinalTargetPos);
        var motions = stage_.EventData.MotionDataList;
        // The first match in list order wins when motions overlap. StepWithin divides the start by
        // rate_ itself, but the end must come divided: at rate_ 2 a motion from 1 to 3 runs from
        // 0.5 to 1.5 seconds.
        for (var i = 0; i < motions.Count; i++)
            if ((hasPlace || !motions[i].NoTargetNotExecute) && StepWithin(deltaTime, motions[i].StartTime, motions[i].EndTime / rate_, motions[i].IsLoop) != 0)
                return motions[i];
        return null;
    }

    bool BeginMotion(StageEventDataMotion motion)
    {
        // Sticking to the ground is dropped for skills playable in the sky, motions with height
        // and flying monsters, which it would hold down.
        moveOption_ = EMoveOption.ECheckBoss | EMoveOption.ECheckHorHit | (motion.IgnoreVerHitCheck ? 0 : EMoveOption.ECheckVerHit)
            | (skillRow_!.CanPlayInSky || motion.HasY || Host is MonsterEnt { IsFlying: true } ? 0 : EMoveOption.EStickGround)
            | (motion.IsCollideWithTarget ? EMoveOption.ECheckSpacing : 0) | (Host.GetAttr<int>(EAttrType.AttrIsConfine) >= 1 ? EMoveOption.EIsConfine : 0);
        var rotation = Host.GetLocalAttrVirtualRot();
        var place = Host.GetSkillValue().FinalTargetPos;
        var angle = motion.IsToPlace && !ZMathExtension.V3IsDefault(place)
            ? AngleAbout(rotation * Vector3.Forward, place - Host.GetLocalAttrVirtualPos()) : motion.OffsetAngle;
        motionRot_ = motionStartRot_ = rotation * Quaternion.AngleAxis(angle, Vector3.Up);
        motionEnd_ = motion.EndTime / rate_;
        switch (motion)
        {
            case StageEventSpeedMotion speed:
                ZBattleUtils.CalculateMotionSpeedRatio(Host, speed, rate_, out var timeRatio, out speed_);
                // Only the length is stretched, not the start. From 1 to 3 at rate_ 2 and
                // timeRatio 0.5, the end is 0.5 plus half of (1.5 - 0.5), so 1 second.
                motionEnd_ = motion.StartTime / rate_ + timeRatio * (motionEnd_ - motion.StartTime / rate_);
                break;
            case StageEventCurveMotion curve:
                // The last curve goes back before curve_ is overwritten, or it could no longer be
                // returned.
                ReturnCurve();
                if (!ZCurveMgr.Instance.TryGetCurvePos(curve.CurveName, out curve_))
                {
                    ZDebug.LogError("no motion curve find with name:{0}, skillEffectId={1}", curve.CurveName, curSkillEffectId_);
                    return false;
                }
                if (!ZBattleUtils.CalculateMotionCurveRatio(Host, curve, out ratio_))
                    return false;
                break;
        }
        if (motion.IsMoveTowards)
            Context.SetSimpleRotate(motionRot_, true);
        return true;
    }

    void Go(StageEventDataMotion motion, float deltaTime)
    {
        // A motion to a place keeps the way chosen at its beginning; others follow the entity's
        // facing as it changes.
        if (!motion.IsToPlace)
            motionRot_ = Host.GetLocalAttrVirtualRot() * Quaternion.AngleAxis(motion.OffsetAngle, Vector3.Up);
        if (motion is StageEventCurveMotion curve)
        {
            Context.SetCurveMove(curve.CurveName, stageStartTime_ + motion.StartTime / rate_, motion.Scale * rate_, ratio_, moveOption_, false, motionRot_ * Vector3.Forward, true, true, false);
            if (motion.IsMoveTowards && curve_ != null)
            {
                // Seconds into the motion at which this frame's step began: 0.8 into the stage,
                // with a start at 0.5 and a frame of 0.02, gives 0.28.
                var time = (float)(ZTimeUtils.FrameTime - stageStartTime_) - motion.StartTime / rate_ - deltaTime;
                Context.SetSimpleRotate(ZMathExtension.LookRotation(motionStartRot_ * curve_.EvaluateDelta(time, deltaTime), Host.GetAttrGoRotation()), true);
            }
        }
        else
            Context.SetSpeedMove(speed_.Length, motionRot_ * speed_, moveOption_, true);
        // Where the motion ends within the frame, the body goes no farther.
        var step = StepWithin(deltaTime, motion.StartTime, motionEnd_, motion.IsLoop);
        // Prediction is off when just the first 0.005 of a 0.02 frame falls inside the motion; a
        // whole frame turns it on.
        var isWhole = step != 0 && (ZTimeUtils.FrameTime - stageStartTime_ < motion.StartTime / rate_ || Mathf.Approximately(step, deltaTime));
        Context.SetPredict(isWhole, isWhole, 0);
    }

    /// <summary>Stays where it is, on the ground if the last motion was.</summary>
    void Stand()
    {
        // The walker or the eight-direction mover leads the body then, and an order to stand would
        // work against it.
        if (inControl_)
            return;
        var isHanging = (Host.GetSkillLogicState() & 1u << (int)ESkillLogicState.ESkillHang) != 0;
        Context.SetSpeedMove(0, Host.GetLocalAttrVirtualRot() * Vector3.Forward, isHanging || skillRow_!.CanPlayInSky ? 0 : moveOption_ & EMoveOption.EStickGround, !IsPlayerControl);
    }

    /// <returns>false if a curve is missing</returns>
    bool BeginTurns()
    {
        rotInfoList_.Clear();
        if (IsPlayerControl)
            return true;
        // One entry for each rotation, in the same order, because TurnBody reads both lists with
        // one index; so an unusable one fails the stage and isn't skipped.
        var rotations = stage_.EventData.RotDataList;
        for (var i = 0; i < rotations.Count; i++)
            if (rotations[i] is StageEventSpeedRot speed)
                rotInfoList_.Add(new(ERotType.RotSpeed, "", ZBattleUtils.CalculateRotLinearRatio(Host, speed, out var angleSpeed), angleSpeed));
            else if (rotations[i] is StageEventCurveRot curve && ZBattleUtils.CalculateRotCurveRatio(Host, curve, out var ratio))
                rotInfoList_.Add(new(ERotType.RotCurve, curve.CurveName, ratio, 0));
            else
            {
                ZDebug.LogError("no rot curve find with name:{0}, skillEffectId={1}", (rotations[i] as StageEventCurveRot)?.CurveName, curSkillEffectId_);
                return false;
            }
        return true;
    }

    void TurnBody(float deltaTime)
    {
        var facing = Host.GetLocalAttrVirtualRot();
        var rotations = stage_.EventData.RotDataList;
        if (rotations.Count == 0)
        {
            Context.SetSimpleRotate(facing, true);
            return;
        }
        if (IsPlayerControl)
            Context.SetAngleSpeedRotate(facing, 0, true);
        // For a body under the player's control the list is empty. A turn of 90 degrees a second
        // with ratio 1.5 at rate_ 2 goes at 270.
        for (var i = 0; i < rotInfoList_.Count; i++)
            if (StepWithin(deltaTime, rotations[i].StartTime, rotations[i].EndTime / rate_, rotations[i].IsLoop) != 0)
                if (rotInfoList_[i] is var turn && turn.RotType == ERotType.RotCurve)
                    Context.SetCurveRotate(turn.CurveName, stageStartTime_, rate_, turn.Ratio, true);
                else
                    Context.SetAngleSpeedRotate(facing, turn.AngleSpeed * turn.Ratio * rate_, true);
        Context.SetPredict(!IsPlayerControl, !IsPlayerControl, 0);
    }

    /// <summary>Puts what is drawn to where the entity is.</summary>
    void CorrectPosition(bool checkRot)
    {
        if (Host.MoveModuleComp?.MoveComp is not { } mover)
            return;
        // Needs motion_ and moveOption_ as the last motion left them, so callers run it before
        // they are reset.
        if (!IsPlayerControl && motion_ != null)
            mover.SimpleMoveGo((moveOption_ & EMoveOption.EStickGround) != 0);
        if (checkRot)
            mover.SimpleRotGo(moveOption_);
    }

    /// <param name="end">seconds at this pace</param>
    float StepWithin(float deltaTime, float start, float end, bool isLoop) =>
        ZBattleUtils.GetRealDeltaTime(deltaTime, stageStartTime_, start / rate_, end, isLoop) is var step && Mathf.Approximately(step, 0) ? 0 : step;

    void ReturnCurve()
    {
        if (curve_ != null)
            ZCurveMgr.Instance.ReturnCurvePos(ref curve_);
    }

    /// <param name="Ratio">how far the turn is stretched</param>
    /// <param name="AngleSpeed">degrees a second, without a curve</param>
    readonly record struct RotateInfo(ERotType RotType, string CurveName, float Ratio, float AngleSpeed);
}
