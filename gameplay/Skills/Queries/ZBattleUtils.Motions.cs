/*
 * Works out the factors and speeds that let authored turns and motions end at the target kept in
 * the host's skill value. Linear events compare the authored speed with the one needed in their
 * time; curve events compare the curve's total with the angle or distance left. Curves are
 * borrowed from ZCurveMgr and given back once measured. Distances are taken on the ground plane,
 * and a default target position means that there is none.
 */
using DAraz;
using Halvor;
using Orvex.Util;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// How ways and turns of a stage are stretched so that they end at the skill's target.
public static partial class ZBattleUtils
{
    /// <summary>Looks from one place to another, whatever their heights.</summary>
    public static Quaternion GetQuaternion(Vector3 startPos, Vector3 targetPos) => ZMathExtension.LookRotation(Flat(targetPos - startPos).Normalized);

    /// <param name="angleSpeed">degrees a second</param>
    /// <returns>what the speed is multiplied with</returns>
    public static float CalculateRotLinearRatio(ZEntity host, StageEventSpeedRot speedRotData, out float angleSpeed)
    {
        angleSpeed = speedRotData.AngleSpeed;
        if (speedRotData.TargetType != ERotTargetType.RotTargetTargetRot)
            return 1;
        var time = speedRotData.EndTime - speedRotData.StartTime;
        // Ninety degrees in 0.5 seconds need 180 a second; an authored 120 then gives a ratio of
        // 1.5, or 1.25 if the maximum is 150. Only the size of the angle counts, and an event
        // without length needs 0.
        var needed = time > 0 ? MathF.Abs(AngleToFinalRot(host)) / time : 0;
        if (speedRotData.MaxAngleSpeed > 0)
            needed = MathF.Min(needed, speedRotData.MaxAngleSpeed);
        // The authored speed stays in angleSpeed and the ratio corrects it. A speed of about 0
        // cannot be corrected by a factor, so the needed speed itself is handed out with a ratio
        // of 1.
        if (!Mathf.Approximately(angleSpeed, 0))
            return needed / angleSpeed;
        angleSpeed = needed;
        return 1;
    }

    /// <param name="ratio">negative for a curve that turns the other way</param>
    /// <returns>false without the curve</returns>
    public static bool CalculateRotCurveRatio(ZEntity host, StageEventCurveRot curveRotData, out float ratio)
    {
        ratio = 1;
        if (curveRotData.TargetType != ERotTargetType.RotTargetTargetRot)
            return true;
        ratio = 0;
        if (!ZCurveMgr.Instance.TryGetCurveRot(curveRotData.CurveName, out var curve))
        {
            ZDebug.LogError("找不到指定的旋转曲线:{0}", curveRotData.CurveName);
            return false;
        }
        // Has to be read before the curve goes back to the manager. A curve of 45 degrees with the
        // target at -90 gives a ratio of -2.
        var total = curve.EvaluateDelta(0, curve.Length, false);
        ZCurveMgr.Instance.ReturnCurveRot(ref curve!);
        // A curve that does not turn would mean dividing by 0; it is logged, and the ratio stays 0
        // though the result is true.
        if (Mathf.Approximately(total, 0))
            ZDebug.LogError("旋转曲线的旋转角度是0，请检查! curveName={0}", curveRotData.CurveName);
        else
            ratio = AngleToFinalRot(host) / total;
        return true;
    }

    /// <param name="rate">how fast the stage plays</param>
    /// <param name="timeRatio">how much longer the motion takes than its authors say</param>
    /// <param name="speed">metres a second as the motion looks</param>
    public static void CalculateMotionSpeedRatio(ZEntity host, StageEventSpeedMotion speedMotionData, float rate, out float timeRatio, out Vector3 speed)
    {
        (timeRatio, speed) = (1, speedMotionData.Speed * rate);
        if (!speedMotionData.IsToPlace)
        {
            // Scale changes only the forward speed, and only for bodies that are not characters.
            if (host.EntType != EEntityType.EntChar)
                speed.Z *= host.GetAttrScale();
            return;
        }
        var target = host.GetSkillValue().FinalTargetPos;
        // Played time: an event of 1 second at rate 2 has 0.5 seconds. The speeds were multiplied
        // with the rate to match.
        var time = (speedMotionData.EndTime - speedMotionData.StartTime) / rate;
        if (ZMathExtension.V3IsDefault(target))
            return;
        // Put as a negation so that NaN, from no length at rate 0, ends here as well.
        if (!(time > 0))
        {
            speed = default;
            return;
        }
        var way = target - host.GetLocalAttrVirtualPos();
        var distance = Flat(way).Length;
        // Either the speed gives way or the time does. With 6 metres in 0.5 seconds, this branch
        // sets 12 metres a second; the last one keeps a speed of 4 and returns a timeRatio of 3. A
        // maximum of about 0 is no limit.
        if (speedMotionData.TargetType == EMotionTargetType.MotionTargetTargetPos)
        {
            speed.Z = distance / time;
            if (speedMotionData.MaxSpeedZ is var most && !Mathf.Approximately(most, 0))
                speed.Z = MathF.Min(speed.Z, most * rate);
        }
        else if (Mathf.Approximately(speed.Z, 0))
            return;
        else
            timeRatio = distance / speed.Z / time;
        // The height is spread over the stretched time: 3 metres up in 0.5 seconds with a
        // timeRatio of 3 give 2 a second. A timeRatio of 0, when the host already stands there,
        // would divide by 0.
        if (speedMotionData.IsAdapterYSpeed)
            speed.Y = timeRatio > 0 ? way.Y / time / timeRatio : 0;
    }

    /// <returns>false without the curve, or without a row of the skill</returns>
    public static bool CalculateMotionCurveRatio(ZEntity host, StageEventCurveMotion curveMotionData, out float ratio)
    {
        var most = curveMotionData.MaxRatio;
        if (!curveMotionData.IsToPlace)
        {
            ratio = host.EntType == EEntityType.EntChar ? 1 : host.GetAttrScale();
            // The limit grows with the body, so a scale of 2 is not cut by a MaxRatio of 1.5.
            most *= ratio;
        }
        else if (!TryStretchToTarget(host, curveMotionData.CurveName, out ratio))
            return false;
        // A limit of 0 or less is none.
        if (most > 0)
            ratio = MathF.Min(ratio, most);
        return true;
    }

    /// <summary>How much of a step lies within the time of an event.</summary>
    /// <param name="actionStartTime">seconds of the stage</param>
    /// <param name="actionEndTime">0 for no end</param>
    public static float GetRealDeltaTime(float deltaTime, double stageStartTime, float actionStartTime, float actionEndTime, bool isLoop)
    {
        var before = (float)(ZTimeUtils.FrameTime - stageStartTime);
        var after = before + deltaTime;
        var isOpen = isLoop || actionEndTime <= 0;
        // With an event from 1 to 1.5, a step of 0.1 counts 0.05 from 0.95 and from 1.45, and
        // nothing from 1.5. Loops pay no heed to the end.
        if (after <= actionStartTime || !isOpen && before >= actionEndTime)
            return 0;
        if (before < actionStartTime)
            return after - actionStartTime;
        return isOpen ? deltaTime : MathF.Min(actionEndTime - before, deltaTime);
    }

    static bool TryStretchToTarget(ZEntity host, string curveName, out float ratio)
    {
        ratio = 0;
        if (!ZCurveMgr.Instance.TryGetCurvePos(curveName, out var curve))
        {
            ZDebug.LogError("找不到指定的位移曲线:{0}", curveName);
            return false;
        }
        // The straight distance from the curve's start to its end, not the length of its path.
        var length = Flat(curve.EvaluateDelta(0, curve.Length)).Length;
        ZCurveMgr.Instance.ReturnCurvePos(ref curve!);
        // A curve without ground distance is no failure: the ratio stays 0 and the result is true.
        if (Mathf.Approximately(length, 0))
            return true;
        var skill = host.GetSkillValue();
        if (ZMathExtension.V3IsDefault(Flat(skill.FinalTargetPos)))
        {
            ratio = 1;
            return true;
        }
        if (!SkillEffectTableBase.Rows.TryGetValue(skill.SkillEffectId, out var row, false))
            return false;
        var distance = Flat(skill.FinalTargetPos - host.GetLocalAttrVirtualPos()).Length;
        // With 8 metres to go, a maximum of 6 and a curve of 3, the ratio is 2. A maximum of about
        // 0 means no limit.
        ratio = (Mathf.Approximately(row.MaxHorizontalMotionDis, 0) ? distance : MathF.Min(distance, row.MaxHorizontalMotionDis)) / length;
        return true;
    }

    /// <summary>
    /// Signed around the up axis, so that callers can tell the side; GetQuaternion plays no part in
    /// it.
    /// </summary>
    static float AngleToFinalRot(ZEntity host) =>
        Vector3.SignedAngle(host.GetLocalAttrVirtualRot() * Vector3.Forward, host.GetSkillValue().FinalTargetRot * Vector3.Forward, Vector3.Up);

    static Vector3 Flat(Vector3 v) => new(v.X, 0, v.Z);
}
